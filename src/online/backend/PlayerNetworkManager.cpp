/*
 * Runs the network manager's requests for the player's account and profile and logs how they go.
 * Requests pass through `Logged`, except in `LoadDatahubFromServer`, which waits for two loads
 * together and writes its own lines. That method is also the one that puts loaded roots into
 * `Hub()`; the other loads just return them. Saves read the current roots from memory.
 */
#include "online/backend/PlayerNetworkManager.h"

#include "data/CurrentSave.h"
#include "foundation/logging/BetterDebug.h"
#include "online/backend/NetworkManager.h"

namespace online {
REGISTER_COMPONENT(PlayerNetworkManager)

namespace {

// Shared by the combined load and the loads of one root.
constexpr auto kAccountLoaded = "UserAccount loaded from cloud.";
constexpr auto kProfileLoaded = "UserProfile loaded from cloud.";

// Bare pointers are enough because all lines are string literals, which outlive any task.
struct LogLines {
    const char* started;
    const char* succeeded;
    const char* failed;
};

std::string Tagged(std::string_view line) {
    return fmt::format("[PlayerDataManager] {}", line);
}

// `lines` is taken by value because the caller's temporary is gone by the time the task resumes.
template <class Result>
Task<Result> Logged(Task<Result> call, LogLines lines) {
    BetterDebug::Log(Tagged(lines.started));
    Result result = co_await call;
    // Works for both kinds of result in use: true or a non-null pointer is success.
    if (result) {
        BetterDebug::Log(Tagged(lines.succeeded));
    } else {
        BetterDebug::LogError(Tagged(lines.failed));
    }
    co_return result;
}

// `root` must outlive the task; `LoadDatahubFromServer` keeps to that by awaiting both loads
// before its locals end.
template <class Root>
Task<> LoadInto(Task<std::shared_ptr<Root>> call, std::shared_ptr<Root>* root) {
    *root = co_await call;
}

} // namespace

Task<bool> PlayerNetworkManager::Login() {
    return Logged(networkManager->Login(), {"Starting device login.", "Device login succeeded.", "Login failed!"});
}

Task<bool> PlayerNetworkManager::LoginWithGoogle(std::string tokenId) {
    return Logged(networkManager->LoginWithGoogle(std::move(tokenId)),
                  {"Starting Google login.", "Google login succeeded.", "Login failed!"});
}

Task<bool> PlayerNetworkManager::LoadDatahubFromServer() {
    BetterDebug::Log(Tagged("Loading UserAccount and UserProfile from cloud..."));
    std::shared_ptr<UserAccount> account;
    std::shared_ptr<UserProfile> profile;
    co_await WhenAll(LoadInto(networkManager->Load<UserAccount>(AccountKey, ServiceName), &account),
                     LoadInto(networkManager->Load<UserProfile>(ProfileKey, ServiceName), &profile));
    // A root that did not come leaves the one in memory as it is. If just the account arrives, the
    // account is replaced, the profile stays, and no failure is logged here.
    if (account) {
        Hub().userAccount = account;
        BetterDebug::Log(Tagged(kAccountLoaded));
    }
    if (profile) {
        Hub().userProfile = profile;
        BetterDebug::Log(Tagged(kProfileLoaded));
    }
    co_return true;
}

// Leaves the profile in memory untouched; the caller decides what to do with the one returned.
Task<std::shared_ptr<UserProfile>> PlayerNetworkManager::LoadProfileFromServer() {
    return Logged(networkManager->Load<UserProfile>(ProfileKey, ServiceName),
                  {"Loading UserProfile from cloud...", kProfileLoaded, "Failed to load UserProfile from cloud."});
}

Task<std::shared_ptr<UserAccount>> PlayerNetworkManager::SaveProfileToServer() {
    return Logged(networkManager->Load<UserAccount>(AccountKey, ServiceName),
                  {"Loading UserAccount from cloud...", kAccountLoaded, "Failed to load UserAccount from cloud."});
}

Task<bool> PlayerNetworkManager::SaveDatahubToServer() {
    // Both roots are turned into JSON before the request is made, so later changes in the game are
    // not part of this save.
    Json roots;
    roots.Set(AccountKey, ToJson(CurrentAccount()));
    roots.Set(ProfileKey, ToJson(CurrentProfile()));
    return Logged(networkManager->SaveMany(std::move(roots), ServiceName),
                  {"Saving UserAccount and UserProfile to cloud...", "All data saved to server successfully.",
                   "Failed to save account and profile data to the server."});
}

Task<bool> PlayerNetworkManager::SaveProfileToSever() {
    return Logged(networkManager->Save(ProfileKey, CurrentProfile(), ServiceName),
                  {"Saving UserProfile to Server...", "Profile data saved to server successfully.",
                   "Failed to save profile data to the server."});
}

Task<bool> PlayerNetworkManager::SaveAccountToSever() {
    return Logged(networkManager->Save(AccountKey, CurrentAccount(), ServiceName),
                  {"Saving Account to Server...", "Account data saved to server successfully.",
                   "Failed to save account data to the server."});
}

DateTime PlayerNetworkManager::GetServerTime() const {
    return networkManager->GetServerTime();
}

} // namespace online
