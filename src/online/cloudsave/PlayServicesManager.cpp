#include "online/cloudsave/PlayServicesManager.h"

#include "data/CurrentSave.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/time/TrustedClock.h"
#include "online/AnswerOf.h"
#include "online/backend/PlayerNetworkManager.h"
#include "platform/Platform.h"
#include "platform/PlayServices.h"

namespace online {
namespace {

using platform::SavedGames;
using platform::SignInStatus;

SavedGames* SavedGamesClient() {
    const auto& services = Device().playServices;
    return services ? services->SavedGamesClient() : nullptr;
}

Task<bool> Open(SavedGames* client, std::string name) {
    return AnswerOf<bool>([=](auto answer) { client->Open(name, answer); });
}

Task<std::optional<std::string>> ReadSavedGame(std::string name) {
    SavedGames* client = SavedGamesClient();
    if (!client) {
        BetterDebug::LogError("[PlayServices] SavedGame client is unavailable.");
        co_return std::nullopt;
    }
    if (!co_await Open(client, name)) {
        BetterDebug::Log("Failed to open save for reading.");
        co_return std::nullopt;
    }
    auto text = co_await AnswerOf<std::optional<std::string>>([&](auto answer) { client->Read(name, answer); });
    BetterDebug::Log(text ? "Load successful!" : "Failed to read saved data.");
    co_return text;
}

std::string SaveDescription() {
    const DateTime now = Time::DeviceLocalNow();
    return fmt::format("Saved at {}-{:02}-{:02} {:02}:{:02}:{:02}", now.Year(), now.Month(), now.Day(), now.Hour(),
                       now.Minute(), now.Second());
}

Task<bool> WriteSavedGame(std::string name, std::string text) {
    SavedGames* client = SavedGamesClient();
    if (!client) {
        BetterDebug::LogError("[PlayServices] SavedGame client is unavailable for save.");
        co_return false;
    }
    if (!co_await AnswerOf<std::optional<std::vector<std::string>>>([&](auto answer) { client->List(answer); })) {
        BetterDebug::Log("Failed to fetch saved games before writing.");
        co_return false;
    }
    if (!co_await Open(client, name)) {
        BetterDebug::Log("Failed to open save for writing.");
        co_return false;
    }
    const bool saved =
        co_await AnswerOf<bool>([&](auto answer) { client->Commit(name, text, SaveDescription(), answer); });
    BetterDebug::Log(saved ? "Save successful!" : "Save failed!");
    co_return saved;
}

Task<> SyncGoogleWithServer(std::string idToken) {
    if (idToken.empty()) co_return;
    const Ref<PlayerNetworkManager> network = PlayerNetworkManager::Instance();
    if (!network) {
        BetterDebug::LogWarning("AuthManager instance not found. Backend login skipped.");
    } else if (co_await network->LoginWithGoogle(idToken)) {
        BetterDebug::Log("successfully logged in with Google");
    } else {
        BetterDebug::LogError("Could not log in with Google");
    }
}

} // namespace

void PlayServicesManager::Initialization() {
    Run(CooldownSequence());
}

std::shared_ptr<const PlayServicesManager::PendingCloudSave>
PlayServicesManager::GetPendingSave(ESaveJsonKey document) const {
    return IsDefined(document) ? slots[static_cast<size_t>(document)].pending : nullptr;
}

void PlayServicesManager::SignIn() {
    // One that is still running serves this login too; another would ask the player a second time.
    if (signIn.IsRunning()) return;
    BetterDebug::Log("PLAY SERVICES Start LOGIN");
    isAuthenticated = false;
    signIn = Run(SignInAndExamine(/*mayAsk=*/true));
}

/// Who started without a network gets his cloud back once he has one. That happens in the menu, where he can be asked
/// which save to keep, and nobody is asked to sign in.
void PlayServicesManager::CatchUp() {
    const bool isInMenu = MyScene::GetCurrentScene() == SceneType::MainMenu && !IsPlayerChoosing();
    if (!isInMenu || !TrustedClock::IsOnline().Value() || signIn.IsRunning()) return;
    if (isCutOff) signIn = Run(SignInAndExamine(/*mayAsk=*/false));
    if (isAuthenticated && HasUnreadCopy()) signIn = Run(ExamineCloudCopies());
}

Task<> PlayServicesManager::SignInAndExamine(bool mayAsk) {
    try {
        const bool signedIn = co_await Authenticate(mayAsk);
        co_await ProcessAuthentication(signedIn);
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("PlayServices Login failed: {}", error.what()));
    }
    InvokeFinishedCallback();
}

Task<bool> PlayServicesManager::Authenticate(bool mayAsk) {
    isCutOff = false;
    const auto services = Device().playServices;
    if (!services) co_return false;
    services->Activate(/*debugLog=*/true);
    auto status = co_await AnswerOf<SignInStatus>([&](auto answer) { services->SignInSilently(answer); });
    if (status != SignInStatus::Success && mayAsk) {
        status = co_await AnswerOf<SignInStatus>([&](auto answer) { services->SignInInteractively(answer); });
    }
    isCutOff = status == SignInStatus::InternalError;
    co_return status == SignInStatus::Success;
}

Task<> PlayServicesManager::ProcessAuthentication(bool signedIn) {
    if (!signedIn) co_return BetterDebug::LogWarning("[PlayServices] Login failed; continuing without cloud services.");
    BetterDebug::Log("PLAY SERVICES LOGIN SUCCESSFUL");
    Run(SyncGoogleWithServer(Device().playServices->IdToken()));
    OnSignedIn(Device().playServices->PlayerId());
    isAuthenticated = true;
    co_await ExamineCloudCopies();
}

void PlayServicesManager::LoadString(ESaveJsonKey saveName, LoadCallback onLoaded) {
    RequireDocument(saveName);
    Run(Load(saveName, std::move(onLoaded)));
}

Task<> PlayServicesManager::Load(ESaveJsonKey document, LoadCallback onLoaded) {
    auto text = co_await ReadSavedGame(EnumName(document));
    if (onLoaded) onLoaded(std::move(text));
}

void PlayServicesManager::OnCloudProfileRead(const UserProfile& cloud, const UserAccount* cloudAccount) {
    if (cloud.earnedGem <= 0) {
        BetterDebug::LogError(
            fmt::format("loading cloudData.earnedGem has issue, the value is:{} under zero", cloud.earnedGem));
    }
    if (cloudAccount && cloudAccount->iapGem + cloud.earnedGem < cloud.spentGem) {
        BetterDebug::LogError(fmt::format("loading gem data has issue, the value _loadedCloudAccount.iapGem:{}, "
                                          "cloudData.earnedGem:{}, cloudData.spentGem:{}",
                                          cloudAccount->iapGem, cloud.earnedGem, cloud.spentGem));
    }
}

void PlayServicesManager::SaveString(ESaveJsonKey document, std::string text, SceneType, bool forceSave,
                                     SaveCallback onFinished) {
    RequireDocument(document);
    BetterDebug::Log("Save Play {}", document);
    auto& pending = SlotOf(document).pending;
    // A newer text must not put off a forced one that was still waiting its turn.
    const bool isUrgent = forceSave || document == ESaveJsonKey::UserAccount || (pending && pending->isUrgent);
    pending = std::make_shared<PendingCloudSave>(std::move(text), std::move(onFinished), isUrgent);
    ExecuteIfUrgent(document);
}

Task<> PlayServicesManager::CooldownSequence() {
    while (true) {
        co_await Seconds(CooldownSave);
        CatchUp();
        CheckForSave();
    }
}

void PlayServicesManager::CheckForSave() {
    const bool accountIsHeld = isAuthenticated && !MayWrite(ESaveJsonKey::UserAccount);
    if (GetPendingSave(ESaveJsonKey::UserAccount) && !accountIsHeld) return ExecuteSave(ESaveJsonKey::UserAccount);
    if (!GetPendingSave(ESaveJsonKey::UserProfile)) return;
    ExecuteSave(ESaveJsonKey::UserProfile);
    BetterDebug::Log("Force save Profile Executed");
}

void PlayServicesManager::ExecuteIfUrgent(ESaveJsonKey document) {
    const auto& pending = SlotOf(document).pending;
    if (pending && pending->isUrgent) ExecuteSave(document);
}

void PlayServicesManager::ExecuteSave(ESaveJsonKey document) {
    const std::shared_ptr<PendingCloudSave> save = SlotOf(document).pending;
    if (!save || SlotOf(document).isWriting) return;
    if (!isAuthenticated) {
        BetterDebug::LogWarning("[PlayServices] Save skipped because the player is not authenticated.");
    }
    if (!isAuthenticated || !MayWrite(document)) return Report(save->OnFinished, false);
    Run(Write(document, save));
}

Task<> PlayServicesManager::Write(ESaveJsonKey document, std::shared_ptr<PendingCloudSave> save) {
    SlotOf(document).isWriting = true;
    save->isUrgent = false;
    bool saved = false;
    try {
        saved = co_await WriteSavedGame(EnumName(document), save->Data);
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("SaveProfileAction failed: {}", error.what()));
    }
    CompleteSaveAttempt(document, save, saved);
}

void PlayServicesManager::CompleteSaveAttempt(ESaveJsonKey document, const std::shared_ptr<PendingCloudSave>& save,
                                              bool saved) {
    Slot& slot = SlotOf(document);
    slot.isWriting = false;
    const bool savedTheNewest = saved && slot.pending == save;
    if (savedTheNewest) slot.pending.reset();
    Report(save->OnFinished, savedTheNewest);
    ExecuteIfUrgent(document);
}

} // namespace online
