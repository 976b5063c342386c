/*
 * Takes the save from its first defaults to a completed profile, settles the language and starts
 * the app-wide systems. LoadFromProjectResources comes first and opens the hub's loading phase;
 * the queued load reads the files and closes that phase; the player data steps then work on the
 * profile it leaves behind. The steps pass no results to one another but meet in the current
 * profile and account, the hub and the device preferences, so they depend on the order in which
 * callers queue them.
 */
#include "boot/BootSteps.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/graphics/GraphicSettings.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "app/text/LocalizationController.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "boot/StartupQueue.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/files/IPlayProfile.h"
#include "data/progression/PlayTimeTrackerManager.h"
#include "data/progression/PlayerXpService.h"
#include "data/save/ProfileCompletion.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "data/store/SubscriptionManager.h"
#include "engine/Application.h"
#include "features/rewards/offline/OfflineEarningManager.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/MyScene.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/text/StringTables.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace boot::BootSteps {
namespace {

// Only the key's presence is tested here; the stored 0 or 1 is not read back.
constexpr const char* kLanguageChosenKey = "IsFarsi";

RunState<bool> hasBootData;

/// Asks again every frame, because another popup or a scene change may take the message away unconfirmed.
Task<> TellPlayerOfCorruption() {
    // Shared with the popup's callback, which may still be held after this coroutine has ended.
    const auto confirmed = std::make_shared<bool>(false);
    while (!*confirmed && NavigationManager::Instance()) {
        NavigationManager::Instance()->ShowSystemMessagePopup(SystemMessagePopupType::DataHasBeenCorrupted,
                                                              [confirmed] { *confirmed = true; });
        co_await NextFrame();
    }
}

Task<bool> TryLoadFiles() {
    try {
        // A false result still counts as loaded: the player is told of the damage and the boot
        // goes on. Only an exception leads to the question about trying again.
        if (!co_await Hub().LoadFiles()) co_await TellPlayerOfCorruption();
        co_return true;
    } catch (const std::exception& error) {
        LogFailure({}, error);
        co_return false;
    }
}

/// False when the player would rather go on without the save.
Task<bool> WantsToTryAgain() {
    // With no UI there is nobody to ask, and answering true would make LoadLocalData repeat a
    // failing load without end.
    if (!AppUI::Instance()) co_return false;
    const Completion<bool> answer;
    const auto tryAgain = [answer] { answer.TrySet(true); };
    // Of the three callbacks only the first answers false; the other two both lead to another
    // attempt.
    AppUI::Instance()->ShowConfirmationPanel(
        "Warning", "_MSG_SAVE_NOT_READ", [answer] { answer.TrySet(false); }, tryAgain, tryAgain, "Continue", "_RETRY");
    co_return co_await answer.Result();
}

Task<> LoadLocalData(std::function<void()> onLoaded) {
    while (!co_await TryLoadFiles()) {
        if (!co_await WantsToTryAgain()) break;
    }
    // Reached after a successful load and also when the player goes on without the save, so the
    // loading phase ends and onLoaded runs in both cases.
    Hub().EndLoading();
    // Set after the load, so that this device's id replaces one that came with the account.
    CurrentAccount().deviceUniqueIdentifier = Device().device->deviceId;
    onLoaded();
}

void SetAppVer() {
    CurrentAccount().lastGameVersion = AppVersion();
    CurrentProfile().gameVersion = AppVersion();
}

void MigrateFromVersion(const std::string& previousVersion) {
    // An empty version means that the profile has never recorded one, so there is nothing to
    // migrate from. The done flag stays clear in that case.
    if (previousVersion.empty() || CurrentProfile().playerXpMigrationCheckDone) return;
    PlayerXpService::TryRunOneTimeMigration(previousVersion);
    // Set after the migration returns, so one that throws is not marked as done.
    CurrentProfile().playerXpMigrationCheckDone = true;
    Hub().SaveProfile();
}

void GenerateInitialPlayerData() {
    // Must be read before SetAppVer overwrites it; otherwise the comparison below would find no
    // change and skip the migration.
    const std::string previousVersion = CurrentProfile().gameVersion.value_or("");
    CompleteProfile();
    battle::BattleBilling::GiveBackWhatWasLost();
    if (previousVersion != AppVersion()) {
        MigrateFromVersion(previousVersion);
        SetAppVer();
        RunGuarded({}, [] { Hub().SaveAccount(); }); // A full disk must not keep the game from starting.
    }
    AppData::Instance()->ManuelPassPreviewsChapterWavesPass();
    // Cleared in the loading scene alone; when this runs in another scene, the recorded defeat
    // stays.
    if (MyScene::GetCurrentScene() == SceneType::Preload) AppData::Instance()->lastLevelData.hasPlayerLost = false;
}

void LogReachedEvents() {
    if (!BetterDebug::CanLog() || !CurrentProfile().playerData) return;
    for (const EventProgression& event : CurrentPlayerData().playerReachedEventProgression->eventProgressions) {
        BetterDebug::Log(fmt::format("{} : {}", event.eventName, event.hasReached), Color::Red());
    }
}

} // namespace

bool HasBootData() {
    // Preload queues the boot steps itself while this is false, and GameInitializer holds back the
    // systems in a loading scene.
    return *hasBootData;
}

void LoadFromProjectResources() {
    Hub().BeginLoading();
    // What is said before a profile is loaded, or without one, is said in the device's language.
    if (const auto language = StringTables::FindSupportedLocale(Device().device->language)) {
        CurrentProfile().localizationId = *language;
        StringTables::SetSelectedLocale(*language);
    }
    *hasBootData = true;
}

void QueueLoadLocalData(StartupQueue& queue, std::function<void()> onLoaded) {
    // The step may wait on popups for as long as the player leaves them open, so it must not have
    // a time limit.
    queue.AddAsyncStep("LoadLocalData", StartupQueue::kAloneWithoutTimeout,
                       std::bind_front(LoadLocalData, std::move(onLoaded)));
}

void QueuePlayerDataSteps(StartupQueue& queue) {
    queue.AddStep("SetAutoGraphicSettings", StartupQueue::kTogether, GraphicSettings::InitializeAndApply);
    queue.AddStep("GenerateInitialPlayerData", StartupQueue::kTogether, GenerateInitialPlayerData);
    // Writes the version also when GenerateInitialPlayerData found it unchanged. It must not
    // overtake that step, which learns the previous version from the same field.
    queue.AddStep("SetAppVer", StartupQueue::kTogether, SetAppVer);
    queue.AddStep("InitTimeTracker", StartupQueue::kTogether, [] { PlayTimeTrackerManager::Instance()->Initialize(); });
    queue.AddStep("UpdatePlayerUpgradeData", StartupQueue::kTogether,
                  [] { AppData::Instance()->UpdatePlayerUpgradeData(); });
}

void EnsurePlayerData() {
    // Does nothing once the queued steps have filled both parts, so calling it after a successful
    // boot costs nothing.
    if (!CurrentProfile().playerData || !CurrentProfile().progressionData) GenerateInitialPlayerData();
}

bool ClaimFirstLanguageChoice(bool isFarsi) {
    // The first caller in either scene wins: the key is written before returning, so a later call
    // gets false whatever language it passes.
    if (Device().preferences->HasKey(kLanguageChosenKey)) return false;
    Device().preferences->SetInt(kLanguageChosenKey, isFarsi ? 1 : 0);
    return true;
}

Task<> WaitForLocalization() {
    // Here DynamicTexts need only exist. Its readiness is awaited after the switch, so that
    // callers go on with texts in the profile's language.
    co_await Until([] { return LocalizationController::IsReady() && DynamicTexts::TryGetInstance(); });
    LocalizationController::Instance()->SwitchLanguage(CurrentProfile().localizationId);
    co_await Until([] { return DynamicTexts::Instance()->IsReady(); });
}

void AdoptLanguage(const std::string& code) {
    CurrentProfile().localizationId = code;
    LocalizationController::Instance()->SwitchLanguage(code);
    Hub().SaveProfile();
}

void StartBuiltInSystems() {
    const auto getProducts = [] {
        if (const auto store = AppServiceLocator::Get<IIapService>()) store->OnGetAllProducts();
    };
    const std::function<void()> steps[] = {getProducts, [] { SoundManager::Instance()->Initialize(); },
                                           SubscriptionManager::Initialize, features::OfflineEarningManager::Initialize,
                                           LogReachedEvents};
    // Runs in the order of the array, with a guard around each step rather than around the loop,
    // so an exception does not keep the later ones from starting.
    for (const auto& step : steps)
        RunGuarded({}, step);
}

// Without a play profile service onFinished runs inside this call, so a caller must be ready for
// its effects before signing in.
void SignIn(std::function<void()> onFinished) {
    if (const auto playProfile = AppServiceLocator::Get<IPlayProfile>())
        playProfile->Login(std::move(onFinished));
    else
        onFinished();
}

void PrepareForTutorial() {
    CurrentPlayerData().SetPreTutorialData();
    Hub().SaveProfile();
}

} // namespace boot::BootSteps
