/*
 * Keeps one backend token and renews it. A token enters through the stored record at construction,
 * or through a sign-in or refresh answer, which must pass `CarriesToken` before `UpdateToken`
 * takes it. Both ways end in `SaveTokenStorage`, which hands the access token to `HttpAPI` and
 * writes the record. A failed sign-in or refresh leaves the current token as it was.
 */
#include "online/backend/AuthManager.h"

#include "app/time/TimeManager.h"
#include "engine/core/Strings.h"
#include "foundation/backend/HttpAPI.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/UtcInstant.h"
#include "online/backend/BackendServices.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace online {
namespace {

/// Logs why, if the answer holds no token.
bool CarriesToken(const ServiceResponse<AuthResponse>& response, std::string_view operation) {
    // Callers read `response.result` only after true, so an answer without a result must give
    // false here.
    if (response.result && !response.result->accessToken.empty()) return true;
    const std::string reason = response.IsFail() ? response.error : "the answer holds no token";
    Log::Error(fmt::format("[AuthManager] {} failed: {}", operation, reason));
    return false;
}

void DeleteToken(platform::Preferences& store) {
    store.DeleteKey(AuthManager::StorageKey);
    store.Flush();
}

} // namespace

AuthManager::AuthManager() {
    LoadTokenStorage();
}

Task<bool> AuthManager::Login() {
    if (!currentToken) {
        BetterDebug::Log("[AuthManager] No token found, logging in with device ID...");
        co_return co_await LoginWithDeviceId();
    }
    // The expiry is compared with the device's clock, and a token that expires at this very moment
    // counts as expired.
    if (Time::DeviceUtcNow() < UtcInstant(currentToken->expires)) {
        BetterDebug::Log("[AuthManager] Using existing valid token.");
        co_return true;
    }
    BetterDebug::Log("[AuthManager] Token expired, attempting refresh...");
    if (co_await Refresh()) {
        BetterDebug::Log("[AuthManager] Token refreshed successfully.");
        co_return true;
    }
    BetterDebug::LogWarning("[AuthManager] Refresh failed, performing fresh login...");
    co_return co_await LoginWithDeviceId();
}

Task<bool> AuthManager::LoginWithDeviceId() {
    const auto response = co_await IdentityService::Instance().DeviceSignIn(Device().device->deviceId);
    if (!CarriesToken(response, "Login")) co_return false;
    BetterDebug::Log("[AuthManager] Login successful.");
    UpdateToken(*response.result);
    co_return true;
}

Task<bool> AuthManager::Refresh() {
    // Without a refresh token there is nothing to send; false makes `Login` fall back to the
    // device sign-in.
    if (!currentToken || currentToken->refreshToken.empty()) co_return false;
    const auto response = co_await IdentityService::Instance().Refresh(currentToken->refreshToken);
    if (!CarriesToken(response, "Refresh")) co_return false;
    UpdateToken(*response.result);
    co_return true;
}

Task<bool> AuthManager::LoginWithGoogle(std::string idToken) {
    if (idToken.empty()) {
        Log::Error("[AuthManager] Google IdToken is null or empty");
        co_return false;
    }
    const auto response = co_await IdentityService::Instance().GoogleSignIn(idToken);
    if (!CarriesToken(response, "Login")) co_return false;
    UpdateToken(*response.result);
    co_return true;
}

void AuthManager::UpdateToken(const AuthResponse& answer) {
    // The whole record is replaced, so the next refresh sends the refresh token of this answer.
    currentToken = {ToLower(answer.accountId), answer.accessToken, answer.refreshToken, answer.accessExpiresAtUtc};
    // An answer without the time must not send every timer back to the year 1.
    if (answer.currentDateTime != DateTime()) app::TimeManager::SetServerTime(UtcInstant(answer.currentDateTime));
    BetterDebug::Log("[AuthManager] token updated and server time synced");
    SaveTokenStorage();
}

void AuthManager::LoadTokenStorage() {
    platform::Preferences& plain = *Device().preferences;
    platform::Preferences& safe = *Device().protectedStorage;
    // Protected storage wins when both hold a record.
    platform::Preferences& holder = safe.HasKey(StorageKey) ? safe : plain;
    if (!holder.HasKey(StorageKey)) return;

    BetterDebug::Log("[AuthManager] Loading token storage");
    try {
        currentToken = FromJsonText<TokenConfig>(holder.GetString(StorageKey));
    } catch (const JsonError&) {
        // Not the reader's message, which may quote the token.
        Log::Warning("[AuthManager] Load failed, clearing storage: the record is not readable");
        // Otherwise the same unreadable record would be met again at the next start. Without a
        // token, `Login` signs in by device.
        DeleteToken(holder);
        return;
    }
    // Gives the loaded token to `HttpAPI`, even an expired one, and moves a record found among the
    // plain preferences to protected storage.
    SaveTokenStorage();
}

// There must be a current token. `HttpAPI` gets it first, so requests can use it even if storing
// fails.
void AuthManager::SaveTokenStorage() const {
    HttpAPI::Instance()->userToken = currentToken->accessToken;
    platform::Preferences& safe = *Device().protectedStorage;
    // The plain copy goes only after the flush succeeds, so a failed write does not also remove
    // the older record.
    safe.SetString(StorageKey, ToJson(*currentToken).Dump());
    // Older versions kept the token among the plain preferences.
    if (safe.Flush()) DeleteToken(*Device().preferences);
}

} // namespace online
