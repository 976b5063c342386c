/*
 * Runs the loading scene's start-up queue and then opens the next scene. OnCreated lets one
 * instance live, OnFirstFrame fills the queue, and StartExecution runs it after the services and
 * the notification prompt are settled. Tasks pass through ExecuteTask, which advances the splash's
 * progress bar. The way out is not the end of the queue but the answer to the sign-in that the
 * last queued step starts, which calls LoadNextScene.
 */
#include "boot/Preload.h"

#include "analytics/AnalyticManager.h"
#include "app/dialogs/SplashView.h"
#include "app/popups/PrivacyPolicyPopUp.h"
#include "app/services/AppService.h"
#include "app/time/TimeManager.h"
#include "boot/AndroidStorageGuard.h"
#include "boot/AppServices.h"
#include "boot/BootSteps.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"
#include "engine/Application.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "foundation/config/FeatureFlags.h"
#include "foundation/scene/MyScene.h"
#include "foundation/text/StringTables.h"
#include "monetization/ads/AdManager.h"
#include "platform/DeviceInfo.h"
#include "platform/Notifications.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace boot {
namespace {

using analytics::AnalyticManager;
using analytics::EventTypes;

// Decides which component may run the queue. PrepareForReload must empty it before a restart, or
// the next loading scene's component would destroy itself as a duplicate.
Ref<Preload> _instance;

void LogStack(const std::string& message) {
    AnalyticManager::LogCrash(fmt::format("{} {}", Preload::StackDebugPrefix, message));
}

void LogSplash(EventTypes edge) {
    LogStack(fmt::format("{} breadcrumb location=Preload, frame={}", edge, Time::Frame()));
    AnalyticManager::LogEvent(edge, {{"location", "Preload"}});
}

std::string TaskLine(const StartupTask& task) {
    return fmt::format("activeCallId={}, task={}, method={}, tries={}", Preload::GetActiveExecuteTaskListCallId(),
                       task.Name(), task.OperationName(), task.Tries());
}

Task<> AskForNotificationPermission() {
    const auto notifications = Device().notifications;
    if (!notifications) co_return;
    notifications->RequestPermission();
    // StartExecution awaits this before running the queue, so the system's prompt is answered
    // before the first step begins.
    while (notifications->Permission() == platform::NotificationPermission::RequestPending)
        co_await EndOfFrame();
}

void SetLanguageBaseOnDevice() {
    const std::string persian = EnumName(Languages::fa);
    const bool isFarsi = StringTables::FindSupportedLocale(Device().device->language) == persian;
    // The claim stands first in the condition so that the choice is recorded on devices in other
    // languages too. Those keep the language the profile already has.
    if (BootSteps::ClaimFirstLanguageChoice(isFarsi) && isFarsi) BootSteps::AdoptLanguage(persian);
}

Task<> InitializeSeasonPass() {
    if (!FeatureFlags::SeasonPass()) co_return;
    // Failures here are logged and swallowed, because the season pass is not needed for reaching
    // the menu.
    const auto service = features::SeasonPassService::Current();
    if (!service) {
        AnalyticManager::LogCrash("[SeasonPass] Service is unavailable. Check the AppData config reference.");
        co_return;
    }
    try {
        // A device's wrong date would end the season; the clock may also be waiting for the player's answer.
        co_await While(TimeManager::IsSynchronising);
        const features::SeasonPassActionResult result = co_await service->InitializeAsync();
        if (result.Success()) co_return;
        AnalyticManager::LogCrash(fmt::format("[SeasonPass] Initialization completed without activation: {} - {}",
                                              result.Failure, result.Message));
    } catch (const std::exception& error) {
        AnalyticManager::LogCrash(fmt::format("[SeasonPass] Initialization failed: {}", error.what()));
    }
}

void InitAdManager() {
    // With too little storage the ads are not initialised in this step. The warning runs detached,
    // so the queue does not wait for the player to close it.
    if (!AndroidStorageGuard::HasSufficientStorage())
        StartDetached(AndroidStorageGuard::ShowWarningIfNeeded());
    else if (const auto ads = monetization::AdManager::Instance())
        ads->Init();
}

Task<> UpdateLocalSaveFiles() {
    // Not guarded, unlike the account below: an exception from the profile's save leaves this
    // coroutine and reaches the step.
    co_await Hub().SaveProfileAndWait();
    RunGuarded({}, [] { Hub().SaveAccount(); }); // A full disk must not keep the game from starting.
}

} // namespace

REGISTER_COMPONENT(Preload)

void Preload::PrepareForReload() {
    // The reference is emptied before the owner is destroyed, so that a new Preload finds it free
    // even if the old object takes until later to go.
    if (const Ref<Preload> old = std::exchange(_instance, {})) old->Owner()->Destroy();
}

int Preload::GetActiveExecuteTaskListCallId() {
    return _instance && _instance->_tasks ? _instance->_tasks->ActiveCallId() : 0;
}

void Preload::OnCreated() {
    // A second loading scene brings its own component while the first, kept across scenes, is
    // still alive. The newcomer gives way.
    if (_instance) {
        Owner()->Destroy();
        return;
    }
    _instance = this;
    Owner()->KeepAcrossScenes();
}

void Preload::OnFirstFrame() {
    // A duplicate may still get its first frame after OnCreated asked for its destruction; without
    // this check it would build and run a second queue.
    if (_instance != this) return;
    const auto logCrash = &AnalyticManager::LogCrash;
    const StartupTaskRunner::Options runner{std::bind_front(&Preload::ExecuteTask, this), logCrash, logCrash, logCrash,
                                            StackDebugPrefix};
    _tasks = std::make_unique<StartupQueue>("Now Loading...", runner);
    // Stays false until LoadNextScene sets it again.
    AppData::Instance()->HasInitialized = false;
    AppData::Instance()->SetDeactivatedObjects(true);

    // These must be queued ahead of the loading tasks, which save the profile and use its language
    // and so need it loaded.
    if (!BootSteps::HasBootData()) QueueBootTasks();
    QueueLoadingTasks();
    // Taken once the queue is full and before it runs, as the divisor of Progress. With boot data
    // present seven tasks are queued, so three successes give 3/7; without it eight boot tasks
    // join them, and three successes give 3/15.
    _totalTasks = _tasks->Size();
    Start(StartExecution());
}

void Preload::OnDestroyed() {
    // Null in a duplicate, which never gets as far as building a queue.
    if (_tasks) _tasks->EndLife();
}

void Preload::QueueBootTasks() {
    _tasks->AddStep("LoadFromProjectResources", StartupQueue::kAlone, BootSteps::LoadFromProjectResources);
    // The splash waits for the load to end, and so for the player's answers about a save that is
    // damaged or cannot be read.
    BootSteps::QueueLoadLocalData(*_tasks, [this] { ShowPreloadSplashIfNeeded(); });
    _tasks->AddStep("SetLanguageBaseOnDevice", StartupQueue::kTogether, SetLanguageBaseOnDevice);
    BootSteps::QueuePlayerDataSteps(*_tasks);
}

void Preload::QueueLoadingTasks() {
    // Queued alone and ahead of the clock, ads and sign-in, so that those wait for the player's
    // answer. Reading the policy may take any length of time, hence no timeout.
    _tasks->Add("WaitForPrivacyPolicyConfirmation", StartupQueue::kAloneWithoutTimeout,
                std::bind_front(&Preload::WaitForPrivacyPolicyConfirmation, this));
    _tasks->AddAsyncStep("WaitForLocalization", StartupQueue::kAlone, BootSteps::WaitForLocalization);
    // The task itself is handed over, because GetTimeData reports its success or failure later;
    // merely starting the coroutine does not complete it.
    _tasks->Add("GetTimeData", StartupQueue::kTogether, [this](Ref<StartupTask> task) { Start(GetTimeData(task)); });
    // Only starts the coroutine. The season pass waits for the clock without a limit of its own,
    // and awaiting it here would hold up the queue.
    _tasks->AddStep("InitializeSeasonPass", StartupQueue::kTogether, [this] { Start(InitializeSeasonPass()); });
    _tasks->AddStep("InitAdManager", StartupQueue::kTogether, InitAdManager);
    _tasks->AddAsyncStep("UpdateLocalSaveFiles", StartupQueue::kTogether, UpdateLocalSaveFiles);
    _tasks->AddStep("InitBuiltInSystems", StartupQueue::kTogether, [this] {
        BootSteps::StartBuiltInSystems();
        // The answer may come after this component is gone, so the callback is tied to its life.
        BootSteps::SignIn(WhileAlive(this, [this] { LoadNextScene(); }));
    });
}

Task<> Preload::StartExecution() {
    co_await BuildServicesOnce();
    co_await AskForNotificationPermission();
    co_await _tasks->Run([](int taskCount) {
        LogStack(fmt::format("Calling ExecuteTaskList from StartExecution taskCount={}, frame={}, timeScale={}",
                             taskCount, Time::Frame(), Time::Scale()));
    });
}

Task<bool> Preload::ExecuteTask(StartupTaskPtr task) {
    LogStack(fmt::format("ExecuteTask START {}, frame={}", TaskLine(*task), Time::Frame()));
    // A failed attempt returns before the counter, so a task that succeeds on a later try is
    // counted once and progress cannot pass 1 through retries.
    if (!co_await task->Execute()) {
        LogStack(fmt::format("ExecuteTask FAILED {}, frame={}", TaskLine(*task), Time::Frame()));
        co_return false;
    }
    ++_completedTasks;
    if (splashView) splashView->SetProgress(Progress());
    LogStack(fmt::format("ExecuteTask SUCCESS {}, progress={}, frame={}", TaskLine(*task), Progress(), Time::Frame()));
    co_return true;
}

void Preload::ShowPreloadSplashIfNeeded() {
    // The scene is tested first, so a call made elsewhere does not use up the one time the splash
    // may be shown and logged.
    if (MyScene::GetCurrentScene() != SceneType::Preload || std::exchange(_hasLoggedSplashStart, true)) return;
    if (splashView) splashView->ShowSplash();
    LogSplash(EventTypes::SplashStart);
}

void Preload::WaitForPrivacyPolicyConfirmation(Ref<StartupTask> task) {
    // Accepted on an earlier start: consent is reported again for this run and the task completes
    // without a popup.
    if (Device().preferences->GetInt(IAppService::kAcceptedPolicyKey) == 1) {
        AnalyticManager::ConfirmPrivacy();
        task->Complete();
        return;
    }
    const auto onAccepted = [task] {
        AnalyticManager::ConfirmPrivacy();
        AnalyticManager::LogEvent("PrivacyPolicy_Accepted");
        // The popup may answer after the task has gone or has been completed, so both are checked.
        // The consent is reported regardless.
        if (task && !task->Done()) task->Complete();
    };
    // Without a way to ask, the start-up goes on, and no consent is reported.
    try {
        // True means that the popup has taken over and onAccepted will complete the task. Any
        // other outcome, an exception included, falls through to the completion at the end.
        if (privacyPolicyPopUp && privacyPolicyPopUp->Init(onAccepted)) return;
        AnalyticManager::LogCrash(
            fmt::format("[Preload] Privacy policy popup {} is missing. Continuing preload to avoid blocking startup.",
                        privacyPolicyPopUp ? "panel reference" : "reference"));
    } catch (const std::exception& error) {
        AnalyticManager::LogCrash(fmt::format("[Preload] Failed to initialize privacy policy popup: {}", error.what()));
    }
    task->Complete();
}

Task<> Preload::GetTimeData(Ref<StartupTask> task) {
    const Ref<TimeManager> clock = TimeManager::Instance();
    bool settled = false;
    if (clock) {
        // Playing offline by choice counts as settled, since trying again would only ask the
        // player anew. A missing clock leaves this false and fails the task.
        settled = co_await clock->Init(true) || clock->IsOfflineByChoice();
        CurrentAccount().LastUtcTime = TimeManager::UtcNow();
    }
    // The task may have gone while the clock was being awaited.
    if (!task) co_return;
    if (settled)
        task->Complete();
    else
        task->Fail();
}

void Preload::LoadNextScene() {
    AppData::Instance()->HasInitialized = true;
    if (splashView) splashView->HideSplash();
    LogSplash(EventTypes::SplashEnd);
    // The sign-in can answer after the player has already reached another scene; loading one now
    // would pull them out of it.
    if (MyScene::GetCurrentScene() != SceneType::Preload) return;

    if (CurrentProfile().isPassedGameTutorial) {
        MyScene::LoadMenu();
        return;
    }
    BootSteps::PrepareForTutorial();
    MyScene::LoadTutorial();
}

} // namespace boot
