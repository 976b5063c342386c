#include "online/cloudsave/CloudSaveService.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "foundation/logging/BetterDebug.h"
#include "online/AnswerOf.h"
#include "online/cloudsave/CloudAccount.h"
#include "online/cloudsave/RecoveryProfilePopup.h"

namespace online {
namespace {

void LogFetchFailure(const std::exception& error) {
    BetterDebug::LogError(fmt::format("OnFetchProfile failed: {}", error.what()));
}

Ref<RecoveryProfilePopup> FindRecoveryPopup(const Service<IProfileData>& profileData) {
    const Ref<SceneObject> popup = profileData ? profileData->RecoveryProfilePopup() : nullptr;
    return popup ? popup->GetComponent<RecoveryProfilePopup>() : nullptr;
}

} // namespace

CloudSaveService::CloudSaveService(const Service<IProfileData>& profileData)
    : _recoveryProfilePopup(FindRecoveryPopup(profileData)) {}

TaskHandle CloudSaveService::Run(Task<> task) {
    // Between a restart's end of the old object and the new start-up, there is nothing to run on.
    const Ref<AppData> host = AppData::Instance();
    return host ? host->Start(std::move(task)) : TaskHandle();
}

void CloudSaveService::RequireDocument(ESaveJsonKey document) {
    if (!IsDefined(document)) throw std::out_of_range("saveName");
}

void CloudSaveService::Report(const SaveCallback& callback, bool saved) {
    if (callback) RunGuarded({}, [&] { callback(saved); });
}

int64_t CloudSaveService::TotalExperience(const UserProfile& profile) {
    return profile.progressionData ? profile.progressionData->playerLevel.totalExperience : 0;
}

void CloudSaveService::CancelPendingLoginCallback() {
    _onFinished = nullptr;
    _hasLoginCompleted = true;
}

void CloudSaveService::OnProfileChosen(RestoreType choice) {
    if (choice == RestoreType::Device) AllowWrites(ESaveJsonKey::UserProfile);
    if (choice == RestoreType::Cloud) DropHeldProfile();
}

void CloudSaveService::Login(std::function<void()> onFinished) {
    // The player's choice goes on by itself, and restarts the game.
    if (_recoveryProfilePopup && _recoveryProfilePopup->IsActive()) return;
    BeginLogin(std::move(onFinished));
    SignIn();
}

void CloudSaveService::BeginLogin(std::function<void()> continuation) {
    _onFinished = std::move(continuation);
    _hasLoginCompleted = false;
    loginTimeout.Cancel();
    loginTimeout = Run(LoginTimeout());
}

Task<> CloudSaveService::LoginTimeout() {
    co_await Seconds(kLoginTimeoutSeconds);
    if (_hasLoginCompleted) co_return;
    BetterDebug::LogWarning("[PlayServices] Login timed out; continuing without cloud services.");
    OnLoginTimedOut();
    InvokeFinishedCallback();
}

void CloudSaveService::InvokeFinishedCallback() {
    if (std::exchange(_hasLoginCompleted, true)) return;
    try {
        if (const auto continuation = std::exchange(_onFinished, nullptr)) continuation();
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("PlayServices onFinished callback failed: {}", error.what()));
    }
}

Task<> CloudSaveService::ExamineCloudCopies() {
    const auto accountText = co_await ReadCopy(ESaveJsonKey::UserAccount);
    const auto cloudAccount = accountText && !accountText->empty() ? CloudAccount::Parse(*accountText) : nullptr;
    const auto profileText = co_await ReadCopy(ESaveJsonKey::UserProfile);

    // A battle is no moment to ask, so the profile stays unexamined, and unwritten, until the next start.
    const bool inBattle = app::MyScene::GetCurrentScene() == SceneType::Game;
    const bool hasProfile = profileText && !profileText->empty();
    if (!inBattle && !hasProfile) OnNoCloudProfile();
    const auto cloudProfile = !inBattle && hasProfile ? ParseCloudProfile(*profileText, cloudAccount.get()) : nullptr;

    if (accountText) SettleAccount(cloudAccount);
    if (profileText && !inBattle) SettleProfile(cloudProfile);
    InvokeFinishedCallback();
}

Task<std::optional<std::string>> CloudSaveService::ReadCopy(ESaveJsonKey document) {
    return AnswerOf<std::optional<std::string>>([this, document](auto answer) { LoadString(document, answer); });
}

std::shared_ptr<UserProfile> CloudSaveService::ParseCloudProfile(const std::string& text,
                                                                 const UserAccount* cloudAccount) {
    try {
        auto profile = std::make_shared<UserProfile>(FromJsonText<UserProfile>(text));
        OnCloudProfileRead(*profile, cloudAccount);
        return profile;
    } catch (const std::exception& error) {
        LogFetchFailure(error);
        return nullptr;
    }
}

void CloudSaveService::SettleAccount(std::shared_ptr<UserAccount> cloudAccount) {
    try {
        if (cloudAccount) {
            CloudAccount::Apply(std::move(cloudAccount), playerId);
        } else {
            CurrentAccount().gameCenterId = playerId;
            // What was bought while the cloud could not be reached.
            Hub().SaveAccount(true);
        }
    } catch (const std::exception& error) {
        LogFetchFailure(error); // A full disk; the account is in force all the same.
    }
    AllowWrites(ESaveJsonKey::UserAccount);
}

void CloudSaveService::SettleProfile(std::shared_ptr<UserProfile> cloudProfile) {
    if (!cloudProfile) return AllowWrites(ESaveJsonKey::UserProfile);
    if (TotalExperience(*cloudProfile) <= TotalExperience(CurrentProfile())) {
        BetterDebug::Log("cloudXp <= deviceXp");
        return AllowWrites(ESaveJsonKey::UserProfile);
    }
    writable.erase(ESaveJsonKey::UserProfile);
    if (!_recoveryProfilePopup) return;
    CancelPendingLoginCallback();
    _recoveryProfilePopup->SetActive(true);
    _recoveryProfilePopup->Init(Hub().userProfile, std::move(cloudProfile), Hub().userAccount, nullptr);
}

void CloudSaveService::AllowWrites(ESaveJsonKey document) {
    writable.insert(document);
    OnWritesAllowed(document);
}

} // namespace online
