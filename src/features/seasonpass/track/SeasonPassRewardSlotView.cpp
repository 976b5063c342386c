#include "features/seasonpass/track/SeasonPassRewardSlotView.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

using namespace SeasonPassEasing;

namespace {

constexpr float kClaimRevealDuration = 0.24f;
constexpr float kClaimRevealOvershoot = 0.65f;
constexpr float kClaimInitialScale = 0.65f;
constexpr float kClaimPulseAmount = 0.045f;
constexpr float kClaimPulseSpeed = 5.5f;
constexpr float kIconFloatAmount = 4;
constexpr float kIconFloatSpeed = 4.2f;
constexpr float kIconPhasePerLevel = 0.31f;
constexpr float kIconPulseAmount = 0.035f;
constexpr float kIconPulseFrequency = 0.83f;
constexpr float kPressDuration = 0.22f;
constexpr float kPressBreakpoint = 0.35f;
constexpr float kPressedScale = 0.9f;

} // namespace

REGISTER_COMPONENT(SeasonPassRewardSlotView)

void SeasonPassRewardSlotView::OnCreated() {
    button->onClick.Subscribe(this, &SeasonPassRewardSlotView::HandleClicked);
    iconBaseAnchoredPosition = RectTransform::Of(rewardIcon)->AnchoredPosition();
}

void SeasonPassRewardSlotView::OnDisabled() {
    SetScale(this, 1);
    ResetClaimAnimationTargets();
}

void SeasonPassRewardSlotView::Bind(const SeasonPassTrackBinding& binding, SeasonPassTrack rewardTrack,
                                    int rewardLevel) {
    track = rewardTrack;
    level = rewardLevel;
    actions = binding.actions;
    const SeasonPassRewardSlot* slot = binding.config.GetReward(level, track);
    const SeasonPassRewardPresentation look = SeasonPassUIUtility::Resolve(binding.config, slot, track);
    if (look.IsConfigured) {
        detailType = binding.config.rewardCatalog.TryResolve(slot->rewardId)->rewardType;
        detailAmount = slot->amount;
    }

    const bool claimed = binding.state.IsClaimed(track, level);
    const bool isOnOffer = look.IsConfigured && !claimed;
    const bool wasClaimable = claimable;
    claimable = isOnOffer && binding.reachedLevel >= level && binding.state.IsTrackOwned(track);
    if (claimable && !wasClaimable) {
        claimIndicatorStartedAt = Time::RealNow();
        SetScale(claimBadge, kClaimInitialScale);
    }
    if (!claimable) ResetClaimAnimationTargets();

    cardImage->SetColor(look.CardColor);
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
    const float pop = BackOut(ProgressSince(claimIndicatorStartedAt, kClaimRevealDuration), kClaimRevealOvershoot);
    SetScale(claimBadge, std::max(kClaimInitialScale, pop) * (1 + kClaimPulseAmount * Wave(kClaimPulseSpeed)));
    if (pressAnimation.IsRunning()) return;

    const float phase = kIconPhasePerLevel * static_cast<float>(level);
    const Vec2 lift(0, kIconFloatAmount * Wave(kIconFloatSpeed, phase));
    RectTransform::Of(rewardIcon)->SetAnchoredPosition(iconBaseAnchoredPosition + lift);
    SetScale(rewardIcon,
             1 + kIconPulseAmount * Wave(kIconFloatSpeed * kIconPulseFrequency, phase * kIconPulseFrequency));
}

void SeasonPassRewardSlotView::HandleClicked() {
    if (!pressAnimation.IsRunning())
        pressAnimation = StartRoutine(Animate(kPressDuration, [this](float u) { ShowPress(u); }));
    if (claimable) return actions.rewardClicked(track, level);
    actions.rewardDetailsRequested(detailType, Vec2(RectTransform::Of(cardImage)->WorldCenter()), detailAmount);
}

void SeasonPassRewardSlotView::ShowPress(float u) {
    if (u < kPressBreakpoint) return SetScale(this, Lerp(1.0f, kPressedScale, u / kPressBreakpoint));
    SetScale(this, Lerp(kPressedScale, 1.0f, OutCubic(InverseLerp(kPressBreakpoint, 1, u))));
}

void SeasonPassRewardSlotView::ResetClaimAnimationTargets() {
    SetScale(claimBadge, 1);
    SetScale(rewardIcon, 1);
    RectTransform::Of(rewardIcon)->SetAnchoredPosition(iconBaseAnchoredPosition);
}

} // namespace features
