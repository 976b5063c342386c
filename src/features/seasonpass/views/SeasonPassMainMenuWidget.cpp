/*
 * Shows the season pass on the main menu: progress or a claim plaque, the score just gained, and
 * pending start or end popups. The service pushes changes through Refresh, which stores the
 * snapshot that the other methods read, and a score gain starts PlayScoreGain on top of it. While
 * that runs, Refresh leaves the switch between progress and plaque to the animation. OnFrame
 * pulses the icon and looks for announcements on a timer, and OnBooted offers a second way to show
 * them. OnDisabled takes back the subscriptions and stops the animation.
 */
#include "features/seasonpass/views/SeasonPassMainMenuWidget.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "features/seasonpass/page/SeasonPassScreen.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"
#include "menu/MainSceneHandler.h"
#include "menu/frame/MenuGuide.h"

namespace features {

using namespace SeasonPassEasing;
using namespace SeasonPassUIUtility;
using app::UIScreenName;

namespace {

constexpr double kFirstCheckDelay = 1.5;
constexpr double kCheckInterval = 0.75;
constexpr float kIconPulseAmount = 0.055f;
constexpr float kIconPulseSpeed = 5.5f;
constexpr float kGlowAlpha = 0.45f;
constexpr float kGlowPulseAmount = 0.25f;
constexpr float kGlowPulseSpeed = 4;
constexpr float kLevelFillDuration = 0.45f;
constexpr float kBonusFillDuration = 0.42f;
constexpr float kRefillDuration = 0.35f;
constexpr float kPlainFillDuration = 0.65f;
constexpr double kGainHoldDuration = 0.3;

} // namespace

REGISTER_COMPONENT(SeasonPassMainMenuWidget)

void SeasonPassMainMenuWidget::OnCreated() {
    openButton->onClick.Subscribe(this, &SeasonPassMainMenuWidget::OpenSeasonPass);
}

/// The menu's splash still covers this frame, and the page is too large to be built within the player's tap.
void SeasonPassMainMenuWidget::OnFirstFrame() {
    if (snapshot.IsUnlocked) SeasonPassScreen::Prepare();
}

void SeasonPassMainMenuWidget::OnEnabled() {
    nextAnnouncementCheck = Time::RealNow() + kFirstCheckDelay;
    menu::MainSceneHandler::OnBooted.Subscribe(this, [this] { ShowPendingAnnouncement(app::PopupMode::Queue); });
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    if (!service) return Refresh({});
    // Subscribing comes before FollowCalendar, so that a change raised there reaches Refresh; the
    // call at the end shows the state when nothing has changed.
    service->StateChanged.Subscribe(this, &SeasonPassMainMenuWidget::Refresh);
    service->ScoreAdded.Subscribe(this, &SeasonPassMainMenuWidget::HandleScoreAdded);
    service->FollowCalendar();
    Refresh(service->GetSnapshot());
}

void SeasonPassMainMenuWidget::OnDisabled() {
    menu::MainSceneHandler::OnBooted.Unsubscribe(this);
    if (const Ref<SeasonPassService> service = SeasonPassService::Current()) {
        service->StateChanged.Unsubscribe(this);
        service->ScoreAdded.Unsubscribe(this);
    }
    // A gain cut off here can leave its label on, and the Refresh in the next OnEnabled clears it,
    // as no animation is running then.
    scoreAnimation.Cancel();
}

void SeasonPassMainMenuWidget::OnFrame() {
    if (!snapshot.IsUnlocked) return;
    const bool claimable = snapshot.HasClaimableRewards();
    SetScale(animatedPassIcon, claimable ? 1 + kIconPulseAmount * Wave(kIconPulseSpeed) : 1);
    claimGlow->SetAlpha(claimable ? kGlowAlpha + kGlowPulseAmount * Wave(kGlowPulseSpeed) : 0);

    // The checks below run at most once per 0.75 seconds, and not before 1.5 seconds after
    // enabling.
    if (Time::RealNow() < nextAnnouncementCheck) return;
    nextAnnouncementCheck = Time::RealNow() + kCheckInterval;
    SeasonPassService::Current()->FollowCalendar();
    TryShowPendingAnnouncement();
}

void SeasonPassMainMenuWidget::Refresh(const SeasonPassSnapshot& newSnapshot) {
    snapshot = newSnapshot;
    root->SetActive(snapshot.IsUnlocked);
    // Told ahead of the early return, so that the menu also hears that a locked season has nothing
    // to show.
    if (const auto menu = menu::MainSceneHandler::Instance()) menu->ExpectMoreAfterBoot(HasPendingAnnouncement());
    if (!snapshot.IsUnlocked) return;

    const int count = snapshot.claimableCount;
    seasonText->SetText(FormatText("_SEASON_NUMBER", SeasonPassService::Current()->Config().seasonNumber));
    claimCountText->SetText(count < 2 ? Localize("_SEASON_CLAIM_ONE") : FormatText("_SEASON_CLAIM_MANY", count));
    badge->SetActive(count > 0);
    // A running gain shows the progress bar and its label, and sets the right mode itself at its
    // end.
    if (!scoreAnimation.IsRunning()) {
        scoreGainText->SetActive(false);
        SetClaimMode(snapshot.HasClaimableRewards());
    }
    UpdateProgressDisplay();
}

void SeasonPassMainMenuWidget::SetClaimMode(bool claimReady) {
    progressGroup->SetActive(!claimReady);
    claimPlaque->SetActive(claimReady);
}

void SeasonPassMainMenuWidget::UpdateProgressDisplay() {
    progressSlider->SetValue(snapshot.Fill());
    progressText->SetText(FormatProgress(SeasonPassService::Current()->Config(), snapshot, "_SEASON_MAX"));
    levelText->SetText(FormatNumber(snapshot.ShownLevel()));
}

void SeasonPassMainMenuWidget::HandleScoreAdded(int amount) {
    scoreAnimation.Cancel();
    scoreAnimation = StartRoutine(PlayScoreGain(amount));
}

Task<> SeasonPassMainMenuWidget::PlayScoreGain(int amount) {
    SetClaimMode(false);
    scoreGainText->SetText("+" + FormatNumber(amount));
    scoreGainText->SetActive(true);

    // The snapshot must already contain the gain, as the earlier state is found by taking the
    // amount off: a total of 250 with a gain of 40 starts from 210.
    const SeasonPassProgress after = snapshot;
    const auto before = SeasonPassProgress::Of(SeasonPassService::Current()->Config(), after.TotalScore - amount);
    progressSlider->SetValue(before.Fill());
    if (before.ReachedLevel < after.ReachedLevel) {
        // One fill stands for the whole rise, however many levels the gain has crossed.
        co_await AnimateFill(1, kLevelFillDuration);
        progressSlider->SetValue(0);
    } else {
        // With no new level reached, each bonus step gets a fill of its own: from progression
        // level 31 to 33 the bar fills twice, labelled 32 and 33.
        for (int level = before.ProgressionLevel + 1; level <= after.ProgressionLevel; ++level) {
            levelText->SetText(FormatNumber(level));
            co_await AnimateFill(1, kBonusFillDuration);
            progressSlider->SetValue(0);
        }
    }
    const bool hasWrapped = before.ProgressionLevel < after.ProgressionLevel;
    // After a wrap the bar starts from 0 again and takes 0.35 seconds for the remainder, otherwise
    // 0.65.
    co_await AnimateFill(after.Fill(), hasWrapped ? kRefillDuration : kPlainFillDuration);

    UpdateProgressDisplay();
    co_await RealSeconds(kGainHoldDuration);
    scoreGainText->SetActive(false);
    // Reads the current snapshot and not the copy from the start, since a refresh may have come in
    // meanwhile.
    SetClaimMode(snapshot.HasClaimableRewards());
}

Task<> SeasonPassMainMenuWidget::AnimateFill(float to, float duration) {
    const float from = progressSlider->Value();
    return Animate(duration, [this, from, to](float u) { progressSlider->SetValue(Lerp(from, to, OutCubic(u))); });
}

bool SeasonPassMainMenuWidget::HasPendingAnnouncement() const {
    return snapshot.IsUnlocked && (!snapshot.PendingSeasonEndSummary.empty() || snapshot.ShouldShowSeasonStartPopup);
}

void SeasonPassMainMenuWidget::TryShowPendingAnnouncement() {
    const auto navigation = app::NavigationManager::Instance();
    // Nothing is lost by leaving here: the announcement stays pending and the timer tries again.
    if (!navigation || !navigation->IsOpen(UIScreenName::MainMenu) || navigation->IsOpenAnyPopup()) return;
    // The menu's own popups and guides come first, also across the pauses between them.
    if (menu::MainSceneHandler::Instance()->HasBooted()) ShowPendingAnnouncement(app::PopupMode::ForceShow);
}

void SeasonPassMainMenuWidget::ShowPendingAnnouncement(app::PopupMode mode) {
    if (!HasPendingAnnouncement() || menu::MenuGuide::Instance()->IsTutorialActive()) return;
    const auto navigation = app::NavigationManager::Instance();
    // With both pending, the end of the old season goes first.
    const bool hasEnded = !snapshot.PendingSeasonEndSummary.empty();
    navigation->ShowPopup(hasEnded ? UIScreenName::SeasonPassEndPopup : UIScreenName::SeasonPassStartPopup, {}, mode);
}

void SeasonPassMainMenuWidget::OpenSeasonPass() {
    if (snapshot.IsUnlocked) app::NavigationManager::Instance()->ShowMenu(UIScreenName::SeasonPassMenu);
}

} // namespace features
