#pragma once

#include "foundation/Prelude.h"
#include "foundation/backend/APIResponse.h"
#include "foundation/scene/SceneSingleton.h"
#include "platform/Http.h"

namespace foundation {

/// The one client of the backend. It adds the credentials, sends JSON, and turns whatever happens into an
/// `APIResponse`. Credentials go only to the base URL's origin, and with no base URL a relative path is not sent.
class HttpAPI : public SceneSingleton<HttpAPI> {
public:
    using Callback = std::function<void(const APIResponse&)>;

    /// From the settings "backend.url" (it ends with a slash), "backend.api_token" and "backend.system_token".
    std::string apiBaseURL;
    std::string apiToken;
    std::string systemToken;
    /// The signed-in user's access token.
    std::string userToken;
    bool enableLogging = true;
    /// Whether every answer is an `APIResponse` envelope; otherwise it is the bare result under its HTTP status.
    bool hasFormattedResponses = true;

    // These always end with a response, after five seconds at the latest.
    Task<APIResponse> Get(std::string url, bool disableLog = false);
    Task<APIResponse> Post(std::string url, std::string body, bool disableLog = false);
    Task<APIResponse> PostJson(std::string url, Json body, bool disableLog = false);
    Task<APIResponse> GetWithMethod(std::string urlNamespace, std::string method, Json parameters,
                                    bool disableLog = false);
    Task<APIResponse> PostWithMethod(std::string urlNamespace, std::string method, Json parameters,
                                     bool disableLog = false);

    // These have no time-out, and call back on a later frame.
    void GetWithCallback(const std::string& path, Callback callback, bool disableLog = false);
    void PostWithCallback(const std::string& path, const Json& body, Callback callback, bool disableLog = false);
    /// With none of the backend's conventions.
    void ExternalGET(std::string url, std::function<void(int64_t status, const std::string& body)> callback);

    std::string GetAPIUrl(std::string_view path) const;
    void OnBound() override;

private:
    Task<APIResponse> RequestAsync(platform::HttpMethod method, std::string path, std::string body, bool disableLog);
    Task<> RequestCoroutine(platform::HttpRequest request, Callback callback);
    platform::HttpRequest Prepare(platform::HttpMethod method, std::string_view path, std::string body,
                                  bool disableLog) const;
    void SetHeaders(platform::HttpRequest& request) const;
    APIResponse Decode(const platform::HttpResponse& answer) const;
    APIResponse DecodeForCallback(const platform::HttpResponse& answer) const;
    void Log(std::string_view message) const;

    FIELDS(enableLogging, hasFormattedResponses)
};

} // namespace foundation
