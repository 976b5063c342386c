/*
 * Signs in again for a refused request and logs the outcome.
 */
#include "online/backend/RequestRetry.h"

namespace online {

Task<bool> SignInAgain(std::shared_ptr<IAuthManager> auth, std::string tag, std::string label) {
    BetterDebug::Log("{} Unauthorized during {}. Attempting re-login...", tag, label);
    // `Login` would keep a token that has not expired, even though the backend has just refused
    // it.
    if (!co_await auth->ForceLogin()) {
        BetterDebug::LogError(fmt::format("{} Re-login failed! Aborting {}.", tag, label));
        co_return false;
    }
    BetterDebug::Log("{} Re-login successful. Retrying {}...", tag, label);
    co_return true;
}

} // namespace online
