#pragma once

#include "features/seasonpass/service/SeasonPassSnapshot.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace features {

/// The end of the reward track, where the chests earned past the last level wait to be opened.
class SeasonPassExtraRewardPanelView : public Component {
public:
    void Bind(const SeasonPassConfigSO& config, const SeasonPassSnapshot& snapshot, std::function<void()> onClaim);
    void SetInteractable(bool value);
    void MoveToEnd() { Owner()->SetAsLastSibling(); }

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { interactionEnabled = true; }

private:
    Task<> PlayRewardAnimation(int finalLevel, int newlyEarned);

    Ref<Text> descriptionText;
    Ref<Image> chestImage;
    Ref<Button> chestButton;
    Ref<SceneObject> claimBadge;
    Ref<Text> claimCountText;
    Ref<Text> earnedText;

    float earnedAnimationDuration = 0.55f;
    float earnedPunchAmount = 0.2f;
    float earnedLabelHoldDuration = 0.85f;
    float pendingPulseSpeed = 4.5f;
    float pendingPulseAmount = 0.045f;
    FIELDS(descriptionText, chestImage, chestButton, claimBadge, claimCountText, earnedText, earnedAnimationDuration,
           earnedPunchAmount, earnedLabelHoldDuration, pendingPulseSpeed, pendingPulseAmount)

    std::function<void()> claimRequested;
    TaskHandle rewardAnimation;
    bool interactionEnabled = true;
    /// Nothing before the first bind, which celebrates nothing.
    std::optional<int> displayedEarnedCount;
    int pendingChestCount = 0;
};

} // namespace features
