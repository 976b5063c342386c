#include "boot/InitApp.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundManager.h"
#include "boot/AnalyticsStartup.h"
#include "boot/AndroidStorageGuard.h"
#include "boot/AppServices.h"
#include "boot/BootSteps.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/save/UserProfile.h"
#include "engine/Application.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/MyScene.h"
#include "foundation/text/StringTables.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

namespace boot {
namespace {

using analytics::AnalyticManager;

Task<> SetLanguageBaseOnDevice() {
    // The key says only that the choice was made: it is 1 for every language.
    const bool isFirstStart = BootSteps::ClaimFirstLanguageChoice(true);
    // On later starts too, because a player who is still in the tutorial never passes the loading scene.
    co_await BootSteps::WaitForLocalization();
    if (!isFirstStart) co_return;
    BootSteps::AdoptLanguage(
        StringTables::FindSupportedLocale(Device().device->language).value_or(StringTables::kDefaultLocale));
    AnalyticManager::LogEvent("InitApp_SetDeviceLanguageCompleted");
}

} // namespace

REGISTER_COMPONENT(InitApp)

void InitApp::OnCreated() {
    // From the first frame on: what outlives a restart, such as an advert that was just closed, may ask for a save.
    Hub().BeginLoading();
    Start(Boot());
}

void InitApp::OnDestroyed() {
    _tasks.EndLife();
}

Task<> InitApp::Boot() {
    co_await BuildServicesOnce();
    Application::SetTargetFrameRate(BuildConfig::Current().targetFrameRate);
    BetterDebug::SetCanLog(BuildConfig::Current().canShowLog);
    StartAnalytics();
    QueueTasks();
    co_await _tasks.Run();
    co_await AndroidStorageGuard::ShowWarningIfNeeded();
    LoadNextScene();
}

void InitApp::QueueTasks() {
    _tasks.AddStep("LoadFromProjectResources", StartupQueue::kAlone, [] {
        BootSteps::LoadFromProjectResources();
        AnalyticManager::LogEvent("InitApp_LoadProjectResourcesCompleted");
    });
    BootSteps::QueueLoadLocalData(_tasks, [] { AnalyticManager::LogEvent("InitApp_LoadLocalDataCompleted"); });
    _tasks.AddStep("InitAudio", StartupQueue::kAlone, [] { SoundManager::Instance()->Initialize(); });
    _tasks.AddAsyncStep("SetLanguageBaseOnDevice", StartupQueue::kAlone, SetLanguageBaseOnDevice);
    BootSteps::QueuePlayerDataSteps(_tasks);
}

void InitApp::LoadNextScene() {
    AnalyticManager::LogEvent("InitApp_LoadNextSceneCalled");
    BootSteps::EnsurePlayerData();
    if (CurrentProfile().isPassedGameTutorial) {
        AnalyticManager::LogEvent("InitApp_LoadingGame");
        MyScene::LoadPreload();
        return;
    }
    BootSteps::PrepareForTutorial();
    AnalyticManager::LogEvent("InitApp_LoadingTutorial");
    MyScene::LoadTutorial();
}

} // namespace boot
