/*
 * Shows the chests earned past the last level and passes a tap to the callback of the latest bind.
 * Bind copies the counts out of the snapshot, and SetInteractable and OnFrame work from the
 * pending count kept there. When a bind finds more earned chests than the one before,
 * PlayRewardAnimation takes over the chest's scale, and OnFrame stands back until it has ended.
 */
#include "features/seasonpass/track/SeasonPassExtraRewardPanelView.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassRewardPresentationResolver.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"
#include <cmath>

namespace features {

using namespace SeasonPassEasing;
using namespace SeasonPassUIUtility;

namespace {

// The order decides the text: waiting chests come before the hint on how to earn them, so a player
// with 2 stored chests reads the plural line even below the maximum level.
std::string Explain(const SeasonPassConfigSO& config, const SeasonPassSnapshot& snapshot) {
    const int stored = snapshot.UnclaimedExtraRewardCount;
    if (stored > 1) return FormatText("_SEASON_BONUS_OPEN_MANY", stored);
    if (stored == 1) return Localize("_SEASON_BONUS_OPEN_ONE");
    if (snapshot.ReachedLevel < config.maximumLevel) return FormatText("_SEASON_BONUS_LOCKED", config.maximumLevel);
    if (snapshot.EarnedExtraRewards < config.extraReward.MaximumRewards())
        return FormatText("_SEASON_BONUS_EARN", config.maximumLevel);
    return Localize("_SEASON_BONUS_ALL_OPENED");
}

} // namespace

REGISTER_COMPONENT(SeasonPassExtraRewardPanelView)

void SeasonPassExtraRewardPanelView::OnCreated() {
    chestButton->onClick.Subscribe(this, [this] { claimRequested(); });
}

void SeasonPassExtraRewardPanelView::Bind(const SeasonPassConfigSO& config, const SeasonPassSnapshot& snapshot,
                                          std::function<void()> onClaim) {
    claimRequested = std::move(onClaim);
    SetActive(config.extraReward.enabled);
    if (!config.extraReward.enabled) return;

    pendingChestCount = snapshot.UnclaimedExtraRewardCount;
    chestImage->SetSprite(SeasonPassRewardPresentationResolver::ResolveChestSprite(ChestType::Silver));
    claimBadge->SetActive(pendingChestCount > 0);
    claimCountText->SetText(FormatNumber(pendingChestCount));
    descriptionText->SetText(Explain(config, snapshot));
    // The stored switch is applied again because the button also depends on the pending count,
    // which may have just changed.
    SetInteractable(interactionEnabled);

    const int earned = snapshot.EarnedExtraRewards;
    // The first bind has no earlier count, so the gain is 0 and nothing plays. Going from 4 to 5
    // earned gives 1, and with a maximum level of 30 the animation names level 35.
    const int newlyEarned = earned - displayedEarnedCount.value_or(earned);
    displayedEarnedCount = earned;
    rewardAnimation.Cancel();
    earnedText->SetActive(false);
    if (newlyEarned > 0) rewardAnimation = StartRoutine(PlayRewardAnimation(config.maximumLevel + earned, newlyEarned));
}

void SeasonPassExtraRewardPanelView::SetInteractable(bool value) {
    interactionEnabled = value;
    chestButton->SetInteractable(value && pendingChestCount > 0);
}

void SeasonPassExtraRewardPanelView::OnFrame() {
    if (rewardAnimation.IsRunning()) return;
    SetScale(chestImage, pendingChestCount > 0 ? 1 + pendingPulseAmount * Wave(pendingPulseSpeed) : 1);
}

Task<> SeasonPassExtraRewardPanelView::PlayRewardAnimation(int finalLevel, int newlyEarned) {
    earnedText->SetText(newlyEarned == 1 ? FormatText("_SEASON_BONUS_READY_ONE", finalLevel)
                                         : FormatText("_SEASON_BONUS_READY_MANY", newlyEarned));
    earnedText->SetActive(true);
    const auto punch = [this](float t) {
        // One full swing that dies away: with an amount of 0.2 the scale is 1.15 at t = 0.25, 0.95
        // at 0.75 and 1 at the end.
        SetScale(chestImage, 1 + earnedPunchAmount * (1 - t) * std::sin(2 * kPi * t));
    };
    co_await Animate(earnedAnimationDuration, punch);
    co_await RealSeconds(earnedLabelHoldDuration);
    earnedText->SetActive(false);
}

} // namespace features
