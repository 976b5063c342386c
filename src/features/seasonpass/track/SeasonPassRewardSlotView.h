/*
 * Keeps what one reward slot carries from a bind into later frames and taps, together with the
 * tuning of its motion. A bind must come before the first tap, since the tap calls the stored
 * actions.
 */
#pragma once

#include "features/seasonpass/track/SeasonPassTrackBinding.h"

namespace engine {
class Button;
class Image;
class RectTransform;
class Text;
} // namespace engine

namespace features {

/// The reward of one track at one level. A tap claims it, or shows its details while it is locked.
class SeasonPassRewardSlotView : public Component {
public:
    void Bind(const SeasonPassTrackBinding& binding, SeasonPassTrack rewardTrack, int rewardLevel);

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void HandleClicked();
    void ShowPress(float u);
    void ResetClaimAnimationTargets();

    Ref<Image> cardImage;
    Ref<Image> rewardIcon;
    Ref<Text> rewardNameText;
    Ref<Text> amountText;
    Ref<SceneObject> lockedOverlay;
    Ref<SceneObject> claimBadge;
    Ref<SceneObject> claimedBadge;
    Ref<Button> button;

    float claimRevealDuration = 0.24f;
    float claimRevealOvershoot = 0.65f;
    float claimInitialScale = 0.65f;
    float claimPulseAmount = 0.045f;
    float claimPulseSpeed = 5.5f;
    float iconFloatAmount = 4;
    float iconFloatSpeed = 4.2f;
    float iconPhasePerLevel = 0.31f;
    float iconPulseAmount = 0.035f;
    float iconPulseFrequency = 0.83f;
    float pressDuration = 0.22f;
    float pressBreakpoint = 0.35f;
    float pressedScale = 0.9f;
    FIELDS(cardImage, rewardIcon, rewardNameText, amountText, lockedOverlay, claimBadge, claimedBadge, button,
           claimRevealDuration, claimRevealOvershoot, claimInitialScale, claimPulseAmount, claimPulseSpeed,
           iconFloatAmount, iconFloatSpeed, iconPhasePerLevel, iconPulseAmount, iconPulseFrequency, pressDuration,
           pressBreakpoint, pressedScale)

    SeasonPassTrack track = SeasonPassTrack::Free;
    int level = 0;
    SeasonPassTrackActions actions;
    // The binding lasts only for the call, so the details that a later tap needs are copied out of
    // it.
    RewardType detailType = RewardType::None;
    int detailAmount = 0;
    // Kept between binds so that the next one can tell a reward that has just become claimable
    // from one that already was.
    bool claimable = false;
    double claimIndicatorStartedAt = 0;
    // The resting place of the icon, read at creation; the float is added to it afresh in each
    // frame and so does not drift.
    Vec2 iconBaseAnchoredPosition{0};
    TaskHandle pressAnimation;
};

} // namespace features
