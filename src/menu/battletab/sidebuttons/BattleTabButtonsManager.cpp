/*
 * Keeps the side buttons of the battle page in step with progress, campaigns and connection. While
 * the page is enabled, a loop checks offline earning, lucky spin and the subscription badge once a
 * second, and a change in the daily drop triggers the same check at once. The subscription button
 * itself follows the online state instead. Apart from this, a player who hasn't completed the
 * battle tutorial gets a hand pointing at the battle button, after a chain of waits with time
 * limits.
 */
#include "menu/battletab/sidebuttons/BattleTabButtonsManager.h"
#include "menu/battletab/sidebuttons/RightUI.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/menus/FeatureResources.h"
#include "data/enums/FeatureType.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "data/liveops/OfferResolver.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "data/store/SubscriptionManager.h"
#include "engine/ui/controls/Button.h"
#include "menu/announcements/AnnouncementIdHandler.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/frame/InfoPanelController.h"
#include "menu/frame/LockedFeature.h"
#include "menu/frame/MenuGuide.h"
#include "menu/shop/offers/EventButton.h"
#include "menu/shop/subscriptions/DailyDropCard.h"
#include "menu/shop/subscriptions/SubscriptionPopUp.h"

namespace menu {
namespace {

using app::UIScreenName;

// Compared with a chapter index that starts at 0, so quests open with the third chapter.
constexpr int kChapterNeedForQuests = 2;
constexpr float kPlayHandDelay = 0.1f;

int LastUnlockedChapter() {
    return CurrentProgression().lastUnlockedChapter;
}

int OfflineEarningChapter() {
    return AppData::Instance()->GetFeatureRequiredChapterByType(FeatureType::OfflineEarning);
}

void OpenOfflineEarning() {
    // The button can be visible while the feature is still locked, so a tap has to check again; it
    // then explains the lock instead of opening the popup.
    if (BattleTabButtonsManager::OfflineEarningAvailable()) {
        app::NavigationManager::Instance()->ShowPopup(UIScreenName::OfflineEarningPopup);
        return;
    }
    app::ShowToast(WhyLocked(FeatureType::OfflineEarning));
}

// The condition and the reason are taken by value because the task outlives the call expression
// that starts it. The result is true when the condition was met and false when time ran out.
Task<bool> WaitUntilSafe(std::function<bool()> condition, float timeout, std::string reason) {
    // The limit runs on real time, so it does not depend on the game's time scale.
    const double deadline = Time::RealNow() + timeout;
    co_await Until([&] { return condition() || Time::RealNow() >= deadline; });
    // The condition is asked again after the wait, so one that comes true just as the time runs
    // out still counts as met.
    if (condition()) co_return true;
    Log::Warning("[BattleTabButtonsManager] Timed out while waiting for " + reason + ". Play hand will stay hidden.");
    co_return false;
}

bool IsFirstChapterAnnounced() {
    // Needs at least one chapter, since front() on an empty list is undefined;
    // PlayButtonHandRoutine checks for that before it waits on this.
    const int id = AnnouncementIdHandler::GetUniqueId(*AppData::Instance()->GetChapters().front());
    return std::ranges::count(CurrentProfile().seenAnnouncements, id) > 0;
}

bool IsTutorialActive() {
    return MenuGuide::Instance()->IsTutorialActive();
}

bool IsNoTutorialActive() {
    return !IsTutorialActive();
}

bool IsNoPopupOpen() {
    return !app::NavigationManager::Instance()->IsOpenAnyPopup();
}

} // namespace

REGISTER_COMPONENT(BattleTabButtonsManager)

bool BattleTabButtonsManager::OfflineEarningAvailable() {
    return LastUnlockedChapter() >= OfflineEarningChapter();
}

bool BattleTabButtonsManager::LuckySpinAvailable() {
    // Progress alone isn't enough: the campaign must be running as well.
    return LastUnlockedChapter() >= OfferResolver::ChapterNeedForLuckySpin &&
           LiveOpsCampaignService::IsFeatureActive("lucky_spin");
}

bool BattleTabButtonsManager::LuckySpinIntractable() {
    // Being offline doesn't hide the spin button, it only stops it from reacting.
    return app::TimeManager::IsOnline().Value();
}

bool BattleTabButtonsManager::SubscriptionButtonAvailable() {
    return SubscriptionManager::IsOffered();
}

void BattleTabButtonsManager::OnCreated() {
    Instance(); // Found now, it stays in reach while the page sleeps.
    optionMenuButton->onClick.Subscribe(this, [this] {
        app::PlaySfx(EClipType::StandardBtn);
        optionsMenuView->TogglePopup();
    });
    offlineEarningButton->onClick.Subscribe(this, OpenOfflineEarning);
    luckySpinButton->GetButton()->onClick.Subscribe(
        this, [] { app::NavigationManager::Instance()->ShowPopup(UIScreenName::LuckySpinnerPopup); });
    subscriptionButton->onClick.Subscribe(this, [] { SubscriptionPopUp::Open(); });
    // Read once, at creation, unlike the states that are checked each second; a chapter unlocked
    // later doesn't change the quest buttons here.
    const bool hasQuests = LastUnlockedChapter() >= kChapterNeedForQuests;
    questButtonView->SetActive(hasQuests);
    rightUI->SetActive(hasQuests);
    rightUI->InitView();
}

void BattleTabButtonsManager::OnEnabled() {
    StartRoutine(RefreshEverySecond());
    SetSubscriptionButtonState();
    DailyDropCard::OnDailyDropStateChanged.Subscribe(this, &BattleTabButtonsManager::CheckAvailability);
    // The state is set directly above as well, because this event reports only later changes.
    app::TimeManager::IsOnline().onChange.Subscribe(this, &BattleTabButtonsManager::SetSubscriptionButtonState);
}

void BattleTabButtonsManager::OnDisabled() {
    // OnEnabled subscribes anew each time, so both subscriptions have to end here.
    DailyDropCard::OnDailyDropStateChanged.Unsubscribe(this);
    app::TimeManager::IsOnline().onChange.Unsubscribe(this);
}

Task<> BattleTabButtonsManager::RefreshEverySecond() {
    while (true) {
        // Checking before the wait gives the buttons their proper state as soon as the loop
        // starts, not a second later.
        CheckAvailability();
        co_await Seconds(1);
    }
}

void BattleTabButtonsManager::CheckAvailability() {
    CheckForOfflineEarning();
    const bool canSpin = LuckySpinAvailable();
    luckySpinButton->SetActive(canSpin);
    luckySpinButton->SetIntractable(LuckySpinIntractable());
    if (canSpin) luckySpinButton->SetRemainingTime();
    // One badge stands for two sources, so it goes out only when neither has something to claim.
    subscribeBadge->SetActive(SubscriptionManager::HaveAnyDailyReward() || DailyDropCard::CanClaimDailyDrop());
}

void BattleTabButtonsManager::CheckForOfflineEarning() {
    const FeatureUnlockSchedule* schedule =
        AppData::Instance()->GetFeatureUnlockScheduleByType(FeatureType::OfflineEarning);
    // Two thresholds give three stages. If the button appears in chapter 1 and the feature needs
    // chapter 3, it is hidden at 0, visible with a lock at 1 and 2, and open from 3 on.
    offlineEarningButton->SetActive(schedule && LastUnlockedChapter() >= schedule->appearsInChapter);
    // With no schedule the button is hidden, so its lock marks needn't be updated.
    if (!schedule) return;
    const bool isLocked = LastUnlockedChapter() < schedule->requiredChapter;
    lockBadgeView->SetActive(isLocked);
    lockOverlay->SetActive(isLocked);
}

void BattleTabButtonsManager::SetSubscriptionButtonState() {
    subscriptionButton->SetActive(SubscriptionButtonAvailable());
}

void BattleTabButtonsManager::OnFirstFrame() {
    // Asked once, on the first frame, so completing the tutorial later has no effect on a hand
    // that is already on its way.
    if (!CurrentProfile().IsTutorialCompleted(TutorialKeys::Battle)) ShowPlayButtonHand();
}

Task<> BattleTabButtonsManager::PlayButtonHandRoutine() {
    // An exception from any of the steps ends here as a warning; the player merely goes without
    // the hand.
    try {
        co_await RealSeconds(kPlayHandDelay);
        // The hand is meant for players still in the first chapter. The test for an empty list
        // also protects the announcement check below.
        if (LastUnlockedChapter() != 0 || AppData::Instance()->GetChapters().empty()) co_return;
        if (!co_await WaitUntilSafe(IsFirstChapterAnnounced, PlayButtonHandAnnouncementTimeout, "chapter announcement"))
            co_return;
        // The steps run strictly in turn, each with its own time limit, and the first that times
        // out ends the routine without a hand.
        if (!co_await WaitUntilSafe(IsNoPopupOpen, PlayButtonHandPopupTimeout, "open popups")) co_return;
        // The tutorial must be seen to start before its end is awaited. Waiting only for no
        // tutorial would succeed at once if it hadn't begun yet, and the hand would appear too
        // early.
        if (!co_await WaitUntilSafe(IsTutorialActive, PlayButtonHandPopupTimeout, "a menu tutorial")) co_return;
        if (!co_await WaitUntilSafe(IsNoTutorialActive, PlayButtonHandTutorialTimeout, "menu tutorial completion"))
            co_return;
        MenuGuide::Instance()->PointAt(BattleTabUI::Instance()->BattleButton());
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[BattleTabButtonsManager] Failed to show play hand: {}", error.what()));
    }
}

} // namespace menu
