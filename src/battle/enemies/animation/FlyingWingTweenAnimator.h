#pragma once

#include "engine/tween/Ease.h"
#include "engine/tween/Sequence.h"
#include "foundation/Prelude.h"

namespace battle {

/// Flaps two wings while it is enabled, and swings them for an attack.
class FlyingWingTweenAnimator : public Component {
public:
    /// `onAttackFrame` runs at the height of the swing. Either callback may be empty.
    void PlayAttackAnimation(std::function<void()> onAttackFrame, std::function<void()> onComplete);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void StartFlapping();
    void PlayTweens(Ref<Transform> wing, Quat rest, bool invertPhase);
    void StopTweens();

    Ref<Transform> leftWing;
    Ref<Transform> rightWing;
    OptionalRef<Transform> body;
    Vec3 rotationAxis = kForward;
    float flapAngle = 35;
    float flapDuration = 0.25f;
    Ease flapEase = Ease::InOutSine;
    Vec3 attackLeftWingEuler{0, 90, 0};
    Vec3 attackRightWingEuler{0, -90, 0};
    float attackDuration = 0.15f;
    Vec3 bodyRecoilOffset{0, 0, -0.6f};
    Vec3 bodySquishScale{0.2f, -0.2f, 0.2f};
    FIELDS(leftWing, rightWing, body, rotationAxis, flapAngle, flapDuration, flapEase, attackLeftWingEuler,
           attackRightWingEuler, attackDuration, bodyRecoilOffset, bodySquishScale)

    Quat _leftRest = kNoRotation;
    Quat _rightRest = kNoRotation;
    Vec3 _bodyRestPos{0};
    Vec3 _bodyRestScale{1};
    Sequence swing;
};

} // namespace battle
