#include "menu/MainSceneHandler.h"

#include "analytics/AnalyticManager.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/ui/popups/YesNoPopup.h"
#include "battle/ui/results/FinishMessageView.h"
#include "battle/ui/rewards/UIParticleCollectableManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/PlayerInventory.h"
#include "data/design/menus/PopupResources.h"
#include "data/progression/ProgressionSystem.h"
#include "data/save/PlayerData.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "data/store/IIapService.h"
#include "engine/Application.h"
#include "engine/core/RunState.h"
#include "engine/input/Screen.h"
#include "engine/ui/controls/Button.h"
#include "foundation/events/IEvent.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/MyScene.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/tween/UIMotion.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/entry/HintView.h"
#include "menu/entry/NewAnnounceDetector.h"
#include "menu/frame/MenuGuide.h"
#include "menu/frame/bars/BottomMenuUI.h"
#include "menu/frame/bars/HeaderUI.h"
#include "menu/shop/offers/OfferPackPopupManager.h"
#include "menu/shop/offers/OfferPurchaseService.h"
#include "menu/shop/rewards/RewardClaims.h"
#include "menu/shop/rewards/RewardsPreviewPopup.h"
#include "menu/shop/threetier/MiniMidiMaxiController.h"
#include "menu/update/UpdateInfoPopupManager.h"
#include "monetization/ads/AdManager.h"
#include "monetization/ads/AdProvider.h"
#include "monetization/recording/SmartLookInit.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

// What the menu does on entry.
namespace menu {
namespace {

using analytics::AnalyticManager;
using analytics::EventTypes;
using app::UIScreenName;

constexpr const char* kChestTutorial = "chest";
constexpr float kEntryPopupsDelay = 0.1f;
constexpr float kFlyInAmount = 15;
constexpr int kFramesBetweenPopups = 2;

/// Empty until the menu opens.
RunState<std::string> shownLanguage;

app::NavigationManager& Navigation() {
    return *app::NavigationManager::Instance();
}

Until NoPopupIsOpen() {
    return While([] { return Navigation().IsOpenAnyPopup(); });
}

/// A window that comes up behind it takes the first touch after it, unread.
Until AdvertToEnd() {
    return While([] {
        const auto provider = monetization::AdManager::Instance()->GetAdProvider();
        return provider && provider->IsShowing();
    });
}

/// A window that sold something gives way to its goods only a moment later.
Task<> LastPopupToClose() {
    int framesWithout = 0;
    while (framesWithout < kFramesBetweenPopups) {
        framesWithout = Navigation().IsOpenAnyPopup() ? 0 : framesWithout + 1;
        co_await NextFrame();
    }
}

void LogReachedEvents() {
    for (const EventProgression& event : CurrentPlayerData().playerReachedEventProgression->eventProgressions)
        BetterDebug::Log("{} : {}", event.eventName, event.hasReached);
}

void TryShowRateUs() {
    platform::Preferences& preferences = *Device().preferences;
    bool& isWanted = ProgressionSystem::Instance()->mustShowRateUS;
    if (preferences.GetInt(battle::FinishMessageView::kRateUsKey) != 1 && !isWanted) return;
    Navigation().ShowPopup(UIScreenName::RatePopup);
    isWanted = false;
    preferences.SetInt(battle::FinishMessageView::kRateUsKey, 0);
}

std::string LastPlayedChapterText() {
    return std::to_string(CurrentProgression().lastPlayedChapter);
}

/// The saved run's mode may not have the chapter that was chosen in the other.
void KeepCurrentChapterUnlocked() {
    int& currentChapter = CurrentInventory().currentChapter;
    currentChapter = std::min(currentChapter, std::max(ProgressionSystem::GetLastUnlockedChapter(), 0));
    BattleTabUI::Instance()->Show({});
}

void ResumeRun(int chapter, GameMode mode) {
    CurrentInventory().currentChapter = chapter;
    Hub().SaveProfile();
    MainSceneHandler::ApplySavedGameMode(mode);
    Navigation().ShowLoading(true);
    MyScene::LoadGame();
    AnalyticManager::LogEvent(EventTypes::ChapterResume, {{"Chapter", LastPlayedChapterText()}});
}

void AbandonRun() {
    const analytics::AnalyticData data = {{"Chapter", LastPlayedChapterText()}, {"source", "MainMenu"}};
    AnalyticManager::LogEvent(EventTypes::ChapterAborted, data);
    monetization::SmartLookInit::TrackEvent("ChapterAborted_Ch" + LastPlayedChapterText());
    monetization::SmartLookInit::TrackEvent("ChapterAborted", data);
    battle::BattleBilling::GiveUpRun();
}

Task<> ShowParticle() {
    if (CurrentProgression().lastPlayedChapter == -1 || !CurrentProfile().IsTutorialCompleted(kChestTutorial))
        co_return;
    try {
        const auto particles = battle::UIParticleCollectableManager::Instance();
        const Vec3 center(Screen::Size() * 0.5f, 0);
        co_await WhenAll(particles->SpawnParticleAsync(center, UIParticleType::Coin, kFlyInAmount),
                         particles->SpawnParticleAsync(center, UIParticleType::Xp, kFlyInAmount));
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[MainSceneHandler] Currency particle animation failed: {}", error.what()));
    }
}

/// The hint after a loss never comes back.
void StartCoolDown() {
    CurrentProfile().hintPanelDismissed = true;
    Hub().SaveProfile();
}

Task<> MarkGuidePopupSeen() {
    std::vector<int>& seen = CurrentProfile().seenAnnouncements;
    if (std::ranges::count(seen, MainSceneHandler::GuidePopupAnnouncementId) > 0) co_return;
    seen.push_back(MainSceneHandler::GuidePopupAnnouncementId);
    Hub().SaveProfile();
}

IIapService& Store() {
    return AppServiceLocator::Require<IIapService>();
}

/// What was paid for and granted while no seller waited for it.
void ShowLateGoods() {
    RewardItems items;
    for (const PurchasedGoods& goods : Store().TakeUnshownGoods())
        items.insert(items.end(), goods.items.begin(), goods.items.end());
    if (items.empty()) return;
    OfferPurchaseService::RefreshOfferViews();
    RewardsPreviewPopup::Open(std::move(items), CompleteRewardClaim);
}

Task<> ShowGoodsAsTheyCome() {
    for (;;) {
        co_await NoPopupIsOpen();
        ShowLateGoods();
        co_await NextFrame();
    }
}

bool IsBackFromDefeat() {
    const LastLevelData& last = AppData::Instance()->lastLevelData;
    return last.hasPlayedChapter && last.hasPlayerLost;
}

/// The menu opens anew for each language, which is no moment for an offer.
bool IsBackInAnotherLanguage() {
    const std::string& language = CurrentProfile().localizationId;
    const std::string previous = std::exchange(*shownLanguage, language);
    return !previous.empty() && previous != language;
}

/// By the save: the game may have ended on the battle's result.
bool HasWonLastChapter(bool isEpic) {
    const ProgressionData& progression = CurrentProgression();
    const int unlocked = isEpic ? progression.lastUnlockedEpicChapter : progression.lastUnlockedChapter;
    return unlocked > AppData::Instance()->MaxChapterCount();
}

bool IsGuidePopupDue() {
    if (CurrentProgression().IsFeatureLocked(FeatureType::GuidePopup)) return false;
    return std::ranges::count(CurrentProfile().seenAnnouncements, MainSceneHandler::GuidePopupAnnouncementId) == 0;
}

bool IsHintDue() {
    const UserProfile& profile = CurrentProfile();
    const bool isWanted = profile.isPassedGameTutorial && !profile.hintPanelDismissed;
    return isWanted && AppData::Instance()->lastLevelData.hasPlayerLost;
}

} // namespace

void MainSceneHandler::Boot() {
    mayOffer = !IsBackInAnotherLanguage() && !IsBackFromDefeat();
    Store().StartDelivery();
    StartRoutine(BootSeq());
}

Task<> MainSceneHandler::BootSeq() {
    const Finally release(WhileAlive(this, [this] { hold->SetActive(false); }));
    MenuGuide::Instance()->HoldMenuIfTutorialPending();
    app::SoundManager::Instance()->PlayMusic(EClipType::Music_MainMenu);
    LogReachedEvents();
    co_await AdvertToEnd();
    co_await NextFrame(); // A new day's greeting has waited for the splash as well, and comes first.
    for (const bool isEpic : {false, true}) {
        if (!HasWonLastChapter(isEpic)) continue;
        NewAnnounceDetector::Instance()->AnnounceCampaignEnd(isEpic);
        co_await NoPopupIsOpen();
    }
    OpenEntryPopups();
    co_await Seconds(kEntryPopupsDelay);
    co_await LastPopupToClose();
    ShowLateGoods();
    co_await NoPopupIsOpen();

    OfferTripleDeal();
    co_await While([] { return Navigation().IsOpenPopup(UIScreenName::MiniMidiMaxiPopup); });
    if (AppData::Instance()->lastLevelData.hasPlayedChapter) {
        hold->SetActive(HasMoreToSay());
        // Not awaited: the menu looks ready, so either it is or the next window comes at once.
        Start(CelebrateBattle());
    }
    AnnounceNews();
    co_await WaitForAnnounceChain();

    hasBooted = true;
    MenuGuide::Instance()->Init(WhileAlive(this, [this] {
        if (MenuGuide::Instance()->HasGuided()) return; // One lesson a visit is enough.
        TryShowGuidePopup();
        ShowHint();
    }));
    OnBooted();
    StartRoutine(ShowGoodsAsTheyCome());
}

void MainSceneHandler::OpenEntryPopups() {
    TryShowRateUs();
    AppServiceLocator::Require<IEvent>().BroadcastEvent(EEventType::OnCheckForUpdate);
    updateInfoPopupManager->CheckForShowPopup();
    offerPackPopupManager->TryShowStartPack(mayOffer);
    CheckForSavedGame();
}

void MainSceneHandler::RestUnaskedPrice(Ref<Button> price) const {
    if (!hasBooted) price->Rest(UIMotion::kUnaskedReadDelay);
}

void MainSceneHandler::OfferTripleDeal() {
    if (miniMidiMaxiController && mayOffer) miniMidiMaxiController->TryShowOnMenuEntry();
}

void MainSceneHandler::CheckForSavedGame(std::function<void(bool)> onFinish) {
    if (!onFinish) onFinish = [](bool) {};
    const std::optional<SaveChapterModel> run = battle::SaveChapterController::Load();
    if (!run) return onFinish(false);

    // Now and not on a refusal, because a tap on the back tint closes the prompt without any answer.
    ApplySavedGameMode(run->gameMode);
    KeepCurrentChapterUnlocked();

    const auto popup = Navigation().ShowPopup<battle::YesNoPopup>(UIScreenName::YesNoPopup, {}, app::PopupMode::Queue);
    AnalyticManager::LogEvent(EventTypes::PopupShown, {{"PopupName", "ResumeChapter"}});
    const auto resume = [onFinish, chapter = run->chapter, mode = run->gameMode] {
        ResumeRun(chapter, mode);
        onFinish(true);
    };
    const auto abandon = [onFinish] {
        onFinish(false);
        AbandonRun();
    };
    popup->UpdateView(battle::YesNoPopup::DescribeRun(*run), run->gameMode, resume, abandon);
}

Task<> MainSceneHandler::CelebrateBattle() {
    HeaderUI::Find()->PrepareProfileXpAnimation();
    AppData::Instance()->lastLevelData.hasPlayedChapter = false;
    co_await ShowParticle();
    co_await HeaderUI::Find()->PlayProfileXpAnimation();
}

void MainSceneHandler::AnnounceNews() {
    const auto detector = NewAnnounceDetector::Instance();
    const auto finish = WhileAlive(this, [this] { announceChainDone = true; });
    const auto announceFeature = [=] { detector->DetectNewFeature(finish); };
    announceChainDone = false;
    detector->DetectLevelUp([=] { detector->DetectNewChapter(announceFeature); });
}

Task<> MainSceneHandler::WaitForAnnounceChain() {

    double deadline = Time::RealNow() + AnnounceChainIdleTimeoutSeconds;
    while (!announceChainDone) {
        if (Navigation().IsOpenAnyPopup()) deadline = Time::RealNow() + AnnounceChainIdleTimeoutSeconds;
        if (Time::RealNow() >= deadline) co_return;
        co_await NextFrame();
    }
    co_await NoPopupIsOpen();
}

bool MainSceneHandler::HasMoreToSay() const {
    const bool hasNews = NewAnnounceDetector::Instance()->HasNewsForMenu();
    return hasNews || IsGuidePopupDue() || IsHintDue() || isMoreDueAfterBoot;
}

void MainSceneHandler::TryShowGuidePopup() {
    if (!IsGuidePopupDue()) return;
    const auto guide = Navigation().ShowPopup(UIScreenName::GuidePopup, {}, app::PopupMode::Queue);
    if (guide) guide->onExitAsync = MarkGuidePopupSeen;
}

void MainSceneHandler::ShowHint() {
    if (MenuGuide::Instance()->IsTutorialActive() || !IsHintDue()) return;
    const auto openCollection = [] { BottomMenuUI::Instance()->SwitchToCollectionTab(); };
    const auto forgetLoss = [] { AppData::Instance()->lastLevelData.hasPlayerLost = false; };

    Navigation()
        .ShowPopup<HintView>(UIScreenName::HintPopup, {}, app::PopupMode::Queue)
        ->InitPanel(openCollection, forgetLoss, StartCoolDown);
}

} // namespace menu
