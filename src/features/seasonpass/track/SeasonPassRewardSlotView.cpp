/*
 * Shows one reward and turns a tap into either a claim or a request for its details. Bind works
 * out the state from the config and the profile and stores what later calls need: OnFrame moves
 * the badge and icon only while the reward is claimable, and HandleClicked picks the callback by
 * the same flag. The press animation scales the whole slot and can run in both cases.
 */
#include "features/seasonpass/track/SeasonPassRewardSlotView.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassRewardPresentationResolver.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

using namespace SeasonPassEasing;

REGISTER_COMPONENT(SeasonPassRewardSlotView)

void SeasonPassRewardSlotView::OnCreated() {
    button->onClick.Subscribe(this, &SeasonPassRewardSlotView::HandleClicked);
    iconBaseAnchoredPosition = RectTransform::Of(rewardIcon)->AnchoredPosition();
}

void SeasonPassRewardSlotView::OnDisabled() {
    // A press cut off by the disabling would otherwise leave the slot shrunken.
    SetScale(this, 1);
    ResetClaimAnimationTargets();
}

void SeasonPassRewardSlotView::Bind(const SeasonPassTrackBinding& binding, SeasonPassTrack rewardTrack,
                                    int rewardLevel) {
    track = rewardTrack;
    level = rewardLevel;
    actions = binding.actions;
    const SeasonPassRewardSlot* slot = binding.config.GetReward(level, track);
    const SeasonPassRewardPresentation look =
        SeasonPassRewardPresentationResolver::Resolve(binding.config, slot, track);
    // Without a configured reward the old details stay, but they cannot be asked for, as the
    // button is switched off below.
    if (look.IsConfigured) {
        detailType = binding.config.rewardCatalog.TryResolve(slot->rewardId)->rewardType;
        detailAmount = slot->amount;
    }

    const bool claimed = binding.state.IsClaimed(track, level);
    const bool isOnOffer = look.IsConfigured && !claimed;
    // Read before the new value is stored, so the badge pops only when the reward turns claimable
    // and not on each bind.
    const bool wasClaimable = claimable;
    claimable = isOnOffer && binding.reachedLevel >= level && binding.state.IsTrackOwned(track);
    if (claimable && !wasClaimable) {
        claimIndicatorStartedAt = Time::RealNow();
        SetScale(claimBadge, claimInitialScale);
    }
    if (!claimable) ResetClaimAnimationTargets();

    cardImage->SetColor(look.Color);
    rewardIcon->SetSprite(look.Icon);
    rewardNameText->SetText(look.Name);
    amountText->SetText(look.IsConfigured ? "x" + SeasonPassUIUtility::FormatNumber(slot->amount) : "-");
    lockedOverlay->SetActive(!claimed && !claimable);
    claimBadge->SetActive(claimable);
    claimedBadge->SetActive(claimed);
    button->SetInteractable(isOnOffer);
}

void SeasonPassRewardSlotView::OnFrame() {
    if (!claimable) return;
    // The curve starts at 0, so the floor of 0.65 keeps the badge visible until the pop has passed
    // it; the pulse multiplies on top.
    const float pop = BackOut(ProgressSince(claimIndicatorStartedAt, claimRevealDuration), claimRevealOvershoot);
    SetScale(claimBadge, std::max(claimInitialScale, pop) * (1 + claimPulseAmount * Wave(claimPulseSpeed)));
    if (pressAnimation.IsRunning()) return;

    // Each level runs 0.31 radians ahead of the one before, so the icons of neighbouring rows
    // float out of step.
    const float phase = iconPhasePerLevel * static_cast<float>(level);
    const Vec2 lift(0, iconFloatAmount * Wave(iconFloatSpeed, phase));
    RectTransform::Of(rewardIcon)->SetAnchoredPosition(iconBaseAnchoredPosition + lift);
    SetScale(rewardIcon, 1 + iconPulseAmount * Wave(iconFloatSpeed * iconPulseFrequency, phase * iconPulseFrequency));
}

void SeasonPassRewardSlotView::HandleClicked() {
    if (!pressAnimation.IsRunning())
        pressAnimation = StartRoutine(Animate(pressDuration, [this](float u) { ShowPress(u); }));
    if (claimable) return actions.rewardClicked(track, level);
    actions.rewardDetailsRequested(detailType, Vec2(RectTransform::Of(cardImage)->WorldCenter()), detailAmount);
}

void SeasonPassRewardSlotView::ShowPress(float u) {
    // With a breakpoint of 0.35 the slot shrinks to 0.9 over the first 0.077 of 0.22 seconds and
    // spends the rest easing back.
    if (u < pressBreakpoint) return SetScale(this, Lerp(1.0f, pressedScale, u / pressBreakpoint));
    SetScale(this, Lerp(pressedScale, 1.0f, OutCubic(InverseLerp(pressBreakpoint, 1, u))));
}

void SeasonPassRewardSlotView::ResetClaimAnimationTargets() {
    SetScale(claimBadge, 1);
    SetScale(rewardIcon, 1);
    RectTransform::Of(rewardIcon)->SetAnchoredPosition(iconBaseAnchoredPosition);
}

} // namespace features
