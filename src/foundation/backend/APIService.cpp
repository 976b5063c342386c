/*
 * Passes a service's calls on to HttpAPI, with the service's name as the URL namespace. HttpAPI
 * puts its own slash before the method, so one leading slash is removed here. Logging is off when
 * either the call or the whole service asks for that.
 */
#include "foundation/backend/APIService.h"

#include "foundation/backend/HttpAPI.h"

namespace foundation {
namespace {

std::string WithoutLeadingSlash(const std::string& method) {
    return method.starts_with('/') ? method.substr(1) : method;
}

} // namespace

Task<APIResponse> ServiceEndpoint::Get(std::string method, Json parameters, bool disableLog) const {
    co_return co_await HttpAPI::Instance()->GetWithMethod(ServiceName(), WithoutLeadingSlash(method),
                                                          std::move(parameters), disableLog || DisableAllLogs());
}

Task<APIResponse> ServiceEndpoint::Post(std::string method, Json parameters, bool disableLog) const {
    co_return co_await HttpAPI::Instance()->PostWithMethod(ServiceName(), WithoutLeadingSlash(method),
                                                           std::move(parameters), disableLog || DisableAllLogs());
}

} // namespace foundation
