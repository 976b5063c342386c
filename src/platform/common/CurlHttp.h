#pragma once

#include "platform/Http.h"

#include <map>
#include <memory>

namespace platform {

/// HTTP and HTTPS through libcurl's multi interface, with certificates checked.
class CurlHttp : public Http {
public:
    CurlHttp();
    ~CurlHttp() override;

    RequestId Send(HttpRequest request, Callback onAnswer) override;
    void Abort(RequestId id) override;
    void Poll() override;

private:
    class Transfer;

    void CollectFinished();
    void DeliverFinished();

    void* multi = nullptr;
    std::map<RequestId, std::unique_ptr<Transfer>> transfers;
    RequestId lastId = 0;
};

} // namespace platform
