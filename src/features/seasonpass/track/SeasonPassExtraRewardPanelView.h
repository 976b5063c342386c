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
    FIELDS(descriptionText, chestImage, chestButton, claimBadge, claimCountText, earnedText)

    std::function<void()> claimRequested;
    TaskHandle rewardAnimation;
    bool interactionEnabled = true;
    /// Nothing before the first bind, which celebrates nothing.
    std::optional<int> displayedEarnedCount;
    int pendingChestCount = 0;
};

} // namespace features
