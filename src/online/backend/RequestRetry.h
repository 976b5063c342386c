#pragma once

#include "foundation/logging/BetterDebug.h"
#include "online/backend/AuthManager.h"

namespace online {

/// Signs in again after a 401, and tells whether the request is worth repeating.
Task<bool> SignInAgain(std::shared_ptr<IAuthManager> auth, std::string tag, std::string label);

/// Runs a request; after a 401 it signs in and runs it once more. `tag` and `label` name the caller and the
/// request in the log.
template <class Answer>
Task<ServiceResponse<Answer>> ExecuteRequestWithRetry(std::shared_ptr<IAuthManager> auth, std::string tag,
                                                      std::string label,
                                                      std::function<Task<ServiceResponse<Answer>>()> request) {
    ServiceResponse<Answer> response = co_await request();
    if (response.code == ResponseCodes::Unauthorized.Code) {
        if (co_await SignInAgain(auth, tag, label)) response = co_await request();
    }
    if (response.IsSuccess()) {
        BetterDebug::Log("{} {} successful.", tag, label);
    } else {
        BetterDebug::LogError(fmt::format("{} {} failed: {}!", tag, label, response.error));
    }
    co_return response;
}

} // namespace online
