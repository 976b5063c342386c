#pragma once

#include "data/rewards/Reward.h"
#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"
#include "foundation/tween/UIMotion.h"

namespace engine {
class Button;
class CanvasGroup;
} // namespace engine

namespace menu {

/// The bubble that lists what a chest may hold. It closes on a tap outside it, and when the list scrolls.
class ChestGachaInfo : public Component {
public:
    void UpdateView(const std::vector<Reward>& rewards, bool showRewardAmount, bool showRewardChance);
    /// Both are ignored while the bubble is opening or closing.
    void Show();
    void Hide();
    Ref<SceneObject> Root() const { return root; }

    void OnBound() override;
    void OnFrame() override;

private:
    void ClearElements();
    Sequence AnimateTo(float alpha, float scale, float duration, const Easing& easing);

    OptionalRef<Button> outsideCloseButton;
    Prefab elementTemplate;
    Ref<SceneObject> container;
    Ref<SceneObject> root;
    Ref<CanvasGroup> canvasGroup;
    /// Otherwise the bubble bounces, for the two durations below.
    bool useUIMotionConfig = true;
    float animationDuration = UIMotion::PopupEnterDuration();
    float exitAnimationDuration = UIMotion::PopupExitDuration();
    float scaleIn = 1;
    float scaleOut = 0.8f;
    float positionThreshold = 0.1f;
    FIELDS(outsideCloseButton, elementTemplate, container, root, canvasGroup, useUIMotionConfig, animationDuration,
           exitAnimationDuration, scaleIn, scaleOut, positionThreshold)

    std::vector<Ref<SceneObject>> activeElements;
    Sequence currentSequence;
    Vec3 initialWorldPosition{0};
};

} // namespace menu
