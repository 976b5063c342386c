/*
 * Sends a service's GET and POST requests through the shared `HttpAPI`, under the name that the
 * service gives.
 */
#include "online/backend/APIService.h"

#include "online/backend/HttpAPI.h"

namespace online {
namespace {

// So "/profile" and "profile" name the same method; one slash is taken off, and an empty text
// stays empty.
std::string WithoutLeadingSlash(const std::string& method) {
    return method.starts_with('/') ? method.substr(1) : method;
}

} // namespace

// Logging is off if either the call or the whole service asks for that.
Task<APIResponse> ServiceEndpoint::Get(std::string method, Json parameters, bool disableLog) const {
    co_return co_await HttpAPI::Instance()->GetWithMethod(ServiceName(), WithoutLeadingSlash(method),
                                                          std::move(parameters), disableLog || DisableAllLogs());
}

Task<APIResponse> ServiceEndpoint::Post(std::string method, Json parameters, bool disableLog) const {
    co_return co_await HttpAPI::Instance()->PostWithMethod(ServiceName(), WithoutLeadingSlash(method),
                                                           std::move(parameters), disableLog || DisableAllLogs());
}

} // namespace online
