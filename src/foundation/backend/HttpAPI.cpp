/*
 * Sends requests to the backend and to outside addresses, and turns the backend's answers into
 * APIResponse. Calls that return a task go through RequestAsync and those with a callback through
 * RequestCoroutine; both get their request from Prepare, but they decode and report failures
 * differently. The base address and tokens that Prepare uses come from the settings, so OnBound
 * has to run before the first backend call.
 */
#include "foundation/backend/HttpAPI.h"

#include "engine/net/HttpTask.h"
#include "foundation/backend/BackendUrl.h"
#include "platform/Platform.h"
#include "platform/Settings.h"

namespace foundation {
REGISTER_COMPONENT(HttpAPI)

namespace {

using platform::HttpMethod;

// Set in RequestAsync only; the callback calls and ExternalGET keep the request's default.
constexpr float kTimeoutSeconds = 5;

/// A redirect that was not followed is still an answer to read.
bool HasReadableBody(const platform::HttpResponse& answer) {
    return answer.Succeeded() || (answer.status >= 300 && answer.status < ResponseCodes::BadRequest.Code);
}

// The reason goes to the log, while the caller gets a fixed text. A status of 503 is kept, but a
// 200 whose body could not be read becomes -1.
APIResponse RequestFailed(std::string_view reason, int status) {
    Log::Info(reason);
    // The status of an answer that broke off or made no sense must not pass for a success.
    return APIResponse::Error("request failed", IsSuccessCode(status) ? APIResponse::NETWORK_ERROR : status);
}

Task<> FetchExternal(std::string url, std::function<void(int64_t, const std::string&)> callback) {
    // Sent without Prepare, so no backend token goes along. The callback must check the status
    // itself, as it is called whatever the outcome.
    const platform::HttpResponse answer = co_await SendHttp({.url = url});
    callback(answer.status, answer.body);
}

} // namespace

void HttpAPI::OnBound() {
    const platform::Settings& settings = *Device().settings;
    apiBaseURL = settings.Get("backend.url");
    apiToken = settings.Get("backend.api_token");
    systemToken = settings.Get("backend.system_token");
}

Task<APIResponse> HttpAPI::Get(std::string url, bool disableLog) {
    return RequestAsync(HttpMethod::Get, std::move(url), {}, disableLog);
}

Task<APIResponse> HttpAPI::Post(std::string url, std::string body, bool disableLog) {
    return RequestAsync(HttpMethod::Post, std::move(url), std::move(body), disableLog);
}

Task<APIResponse> HttpAPI::PostJson(std::string url, Json body, bool disableLog) {
    return Post(std::move(url), body.Dump(), disableLog);
}

Task<APIResponse> HttpAPI::GetWithMethod(std::string urlNamespace, std::string method, Json parameters,
                                         bool disableLog) {
    // A GET carries its parameters in the address, a POST in its body. This is no coroutine, so a
    // null parameter makes BuildQuery throw here, before there is a task.
    return Get(BackendUrl::BuildQuery(fmt::format("/{}/{}", urlNamespace, method), parameters), disableLog);
}

Task<APIResponse> HttpAPI::PostWithMethod(std::string urlNamespace, std::string method, Json parameters,
                                          bool disableLog) {
    return PostJson(fmt::format("/{}/{}", urlNamespace, method), std::move(parameters), disableLog);
}

void HttpAPI::GetWithCallback(const std::string& path, Callback callback, bool disableLog) {
    // Prepare runs before the routine starts, so the address and tokens are those at the time of
    // the call.
    StartRoutine(RequestCoroutine(Prepare(HttpMethod::Get, path, {}, disableLog), std::move(callback)));
}

void HttpAPI::PostWithCallback(const std::string& path, const Json& body, Callback callback, bool disableLog) {
    StartRoutine(RequestCoroutine(Prepare(HttpMethod::Post, path, body.Dump(), disableLog), std::move(callback)));
}

void HttpAPI::ExternalGET(std::string url, std::function<void(int64_t, const std::string&)> callback) {
    StartRoutine(FetchExternal(std::move(url), std::move(callback)));
}

std::string HttpAPI::GetAPIUrl(std::string_view path) const {
    return BackendUrl::Resolve(apiBaseURL, path);
}

Task<APIResponse> HttpAPI::RequestAsync(HttpMethod method, std::string path, std::string body, bool disableLog) {
    platform::HttpRequest request = Prepare(method, path, std::move(body), disableLog);
    // With no base configured, a relative path is still no web address here, and nothing is sent.
    // A full web address works even then.
    if (!platform::IsWebUrl(request.url)) {
        co_return RequestFailed("No backend address is set.", APIResponse::kNoRequestMade);
    }
    request.timeoutSeconds = kTimeoutSeconds;
    const platform::HttpResponse answer = co_await SendHttp(request);
    if (!HasReadableBody(answer)) co_return RequestFailed(answer.error, answer.status);

    if (!disableLog) Log(fmt::format("{} => {} => {}", request.url, answer.status, answer.body));
    try {
        co_return Decode(answer);
    } catch (const JsonError& error) {
        // The reader's message may quote the body.
        co_return RequestFailed(disableLog ? "The answer could not be read." : error.what(), answer.status);
    }
}

Task<> HttpAPI::RequestCoroutine(platform::HttpRequest request, Callback callback) {
    const APIResponse response = DecodeForCallback(co_await SendHttp(std::move(request)));
    // The callback runs a frame after the answer came. The response lives in this coroutine, so a
    // callback that needs it later must copy it.
    co_await NextFrame();
    if (callback) callback(response);
}

platform::HttpRequest HttpAPI::Prepare(HttpMethod method, std::string_view path, std::string body,
                                       bool disableLog) const {
    platform::HttpRequest request{.method = method, .url = GetAPIUrl(path), .body = std::move(body)};
    // Headers stay out of the log, but a GET's parameters are part of the address and appear
    // unless disableLog is set.
    if (!disableLog) Log(fmt::format("{} {}", method == HttpMethod::Post ? "POST" : "GET", request.url));
    SetHeaders(request);
    return request;
}

void HttpAPI::SetHeaders(platform::HttpRequest& request) const {
    request.headers.emplace_back("Content-Type", "application/json");
    // Tokens go only to the backend's own origin; another web address gets just the content type.
    if (!BackendUrl::HaveSameOrigin(request.url, apiBaseURL)) return;
    // A redirect that was followed could take the token headers to another host.
    request.followRedirects = false;
    request.headers.emplace_back("api-token", apiToken);
    // These two are left out while empty, whereas api-token is sent regardless.
    if (!systemToken.empty()) request.headers.emplace_back("system-token", systemToken);
    if (!userToken.empty()) request.headers.emplace_back("Authorization", "Bearer " + userToken);
}

APIResponse HttpAPI::Decode(const platform::HttpResponse& answer) const {
    // The envelope's code replaces the HTTP status: a 200 whose envelope says 404 is a failure to
    // the caller.
    if (hasFormattedResponses) return FromJsonText<APIResponse>(answer.body);
    if (IsSuccessCode(answer.status)) return {answer.status, std::nullopt, Json::Parse(answer.body)};
    return APIResponse::Error(FromJsonText<SimpleFailResponse>(answer.body).GetError(), answer.status);
}

APIResponse HttpAPI::DecodeForCallback(const platform::HttpResponse& answer) const {
    // Any status is replaced by NETWORK_ERROR here, unlike in RequestAsync, which keeps a failing
    // one.
    if (!HasReadableBody(answer)) return APIResponse::Error(answer.error, APIResponse::NETWORK_ERROR);
    // Without envelopes the body is handed over as one unparsed string, not as the JSON it may
    // contain.
    if (!hasFormattedResponses) return {answer.status, std::nullopt, answer.body};
    try {
        return FromJsonText<APIResponse>(answer.body);
    } catch (const JsonError& error) {
        return APIResponse::Error(error.what(), APIResponse::NETWORK_ERROR);
    }
}

void HttpAPI::Log(std::string_view message) const {
    // The engine prefix is needed because plain Log would find this method. RequestFailed writes
    // its reason to the log even when this switch is off.
    if (enableLogging) engine::Log::Info(message);
}

} // namespace foundation
