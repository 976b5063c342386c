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
    FIELDS(cardImage, rewardIcon, rewardNameText, amountText, lockedOverlay, claimBadge, claimedBadge, button)

    SeasonPassTrack track = SeasonPassTrack::Free;
    int level = 0;
    SeasonPassTrackActions actions;
    RewardType detailType = RewardType::None;
    int detailAmount = 0;
    bool claimable = false;
    double claimIndicatorStartedAt = 0;
    Vec2 iconBaseAnchoredPosition{0};
    TaskHandle pressAnimation;
};

} // namespace features
