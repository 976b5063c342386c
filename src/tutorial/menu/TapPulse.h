#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Animator;
class Transform;
} // namespace engine

namespace menu {
class ChestView;
}

namespace tutorial {

/// Swells a control in time with the hand's taps. In a chest slot, the first tap also drops the chest.
class TapPulse : public Component {
public:
    void Arm(Ref<Transform> control);
    /// Leaves the control and its chest at rest.
    void Disarm();

    void OnLateFrame() override;

private:
    bool IsFingerDown() const;
    void ScaleTo(float factor, float seconds);

    Ref<Animator> hand;
    float handClickNormalizedTime = 0.61404f;
    float targetClickScaleMultiplier = 1.1f;
    float targetScaleUpDuration = 0.22f;
    float targetScaleDownDuration = 0.28f;
    FIELDS(hand, handClickNormalizedTime, targetClickScaleMultiplier, targetScaleUpDuration, targetScaleDownDuration)

    Ref<Transform> _scaledTarget;
    Ref<menu::ChestView> _focusedChestView;
    Vec3 _scaledTargetRestScale{1};
    Tween _targetScaleTween;
    bool wasFingerDown = false;
    bool _hasPlayedChestDrop = false;
};

} // namespace tutorial
