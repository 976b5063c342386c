#include "boot/GameInitializer.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "battle/ui/screen/speed/SpeedupView.h"
#include "boot/AppRootLoader.h"
#include "boot/BootSteps.h"
#include "boot/Preload.h"
#include "boot/SavedTimes.h"
#include "data/DataHub.h"
#include "data/cards/decks/CardOperations.h"
#include "data/cards/decks/DeckRules.h"
#include "engine/FramePacer.h"
#include "engine/scene/Scenes.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "foundation/scene/MyScene.h"
#include "foundation/text/StringTables.h"
#include "foundation/time/TrustedClock.h"
#include "menu/MainSceneHandler.h"
#include "menu/cards/collection/popups/TransferView.h"
#include "menu/shop/subscriptions/SubscriptionPopUp.h"
#include "monetization/ads/AdProvider.h"
#include "online/cloudsave/RecoveryProfilePopup.h"

namespace boot {

namespace {

/// The next start-up loads another save, so whatever could still write to the old one must end here. That waits for the
/// frame's end, as the old scene still needs its services until then.
Task<> RestartGame() {
    co_await EndOfFrame();
    Preload::PrepareForReload();
    features::SeasonPassService::EndRun();
    monetization::AdProvider::DisposeOnAdPaid();
    AppRootLoader::Unload();
    MyScene::LoadInit();
}

} // namespace

REGISTER_COMPONENT(GameInitializer)

void GameInitializer::OnCreated() { // It lives in the app's root, so as long as the run.
    DataHub::OnCoinsMissing.Subscribe(this, menu::MainSceneHandler::ShowShopRedirectorPopup);
    CardOperations::OnTransferOffered.Subscribe(this, menu::TransferView::Open);
    DeckRules::OnDeckFull.Subscribe(this, [](std::string_view key) { ShowToast(Localize(key), Color::Red(), true); });
    battle::SpeedupView::OnSubscriptionAsked.Subscribe(this, [] { menu::SubscriptionPopUp::Open(); });
    online::RecoveryProfilePopup::OnRestart.Subscribe(this, [this] { Start(RestartGame()); });
    Scenes::OnChanged().Subscribe(this, &GameInitializer::OnSceneChanged);
    const auto healSavedTimes = [] {
        if (TrustedClock::IsTrusted()) SavedTimes::Heal();
    };
    TrustedClock::IsOnline().onChange.Subscribe(this, healSavedTimes);
    DataHub::OnProfileLoaded.Subscribe(this, healSavedTimes);
}

void GameInitializer::OnFirstFrame() {
    OnSceneChanged();
}

void GameInitializer::OnFrame() {
    const bool hasNavigation = NavigationManager::IsExist();
    FramePacer::SetLoading(hasNavigation && (NavigationManager::Instance()->IsShowLoading() ||
                                             NavigationManager::Instance()->IsSplashActive()));
}

void GameInitializer::OnSceneChanged() {
    if (std::exchange(handledSceneLoad, Scenes::LoadCount()) == Scenes::LoadCount()) return;
    const SceneType scene = MyScene::GetCurrentScene();
    Application::SetMayRest(scene == SceneType::MainMenu);
    // A loading scene that was opened first has no save to work on yet, and starts the systems itself once it has.
    if (scene == SceneType::Preload && BootSteps::HasBootData()) InitAfterAppdata();

    if (isInitialized || (scene != SceneType::MainMenu && scene != SceneType::Game)) return;
    NavigationManager::Instance()->ShowLoading(true);
    InitAfterAppdata();
}

void GameInitializer::InitAfterAppdata() {
    isInitialized = false;
    BootSteps::StartBuiltInSystems();
    NavigationManager::Instance()->ShowSplash(true);
    BootSteps::SignIn([] {});
    isInitialized = true;
}

} // namespace boot
