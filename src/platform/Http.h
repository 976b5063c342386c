#pragma once

#include "platform/Pollable.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace platform {

enum class HttpMethod { Get, Head, Post };

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    HttpMethod method = HttpMethod::Get;
    /// Only http and https are spoken.
    std::string url = {};
    HttpHeaders headers = {};
    std::string body = {};
    /// Asks for the bytes from this offset on, up to and including `rangeEnd` if that is given.
    std::optional<std::int64_t> rangeStart = {};
    std::optional<std::int64_t> rangeEnd = {};
    /// 0 waits without limit.
    float timeoutSeconds = 0;
    /// Turn this off for a request that carries credentials: its headers would go along to the other host.
    bool followRedirects = true;
};

struct HttpResponse {
    /// 0 when no answer came.
    int status = 0;
    HttpHeaders headers = {};
    std::string body = {};
    /// Why the exchange failed; empty exactly when it completed with a 2xx status.
    std::string error = {};
    bool timedOut = false;

    bool Succeeded() const { return error.empty(); }
    /// Names are compared without regard to case.
    std::optional<std::string> Header(std::string_view name) const;
};

/// An HTTP client that never blocks. Each request is answered once, from a later `Poll`, unless it is aborted.
class Http : public Pollable {
public:
    using RequestId = std::uint64_t;
    using Callback = std::function<void(HttpResponse)>;

    virtual RequestId Send(HttpRequest request, Callback onAnswer) = 0;
    /// Drops the request; its callback is never called.
    virtual void Abort(RequestId id) = 0;
};

/// Whether the text starts with "http://" or "https://", in any case.
bool IsWebUrl(std::string_view text);

} // namespace platform
