/*
 * Turns two wings to and fro about their rest poses in endless tweens, and interrupts them for an
 * attack swing that also moves and squashes the body. Flapping and swing write the same rotations,
 * so each attack stops the loops first and its completion starts them again. The rest poses stored
 * at creation are the base for every movement and the state restored on disabling.
 */
#include "battle/enemies/animation/FlyingWingTweenAnimator.h"

#include "engine/tween/Tweens.h"
#include "foundation/tween/TweenRegistry.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

using namespace TweenUtils;

namespace {
constexpr float kShortestFlap = 0.01f;
constexpr float kReturnFactor = 1.5f;
} // namespace

REGISTER_COMPONENT(FlyingWingTweenAnimator)

void FlyingWingTweenAnimator::OnCreated() {
    // Must be read before the first flap, which overwrites the wings' rotations.
    _leftRest = leftWing->LocalRotation();
    _rightRest = rightWing->LocalRotation();
    if (!body) return;
    _bodyRestPos = body->LocalPosition();
    _bodyRestScale = body->LocalScale();
}

void FlyingWingTweenAnimator::OnEnabled() {
    StartFlapping();
}

void FlyingWingTweenAnimator::OnDisabled() {
    // Comes before the resets, or a running tween could overwrite the restored pose.
    StopTweens();
    leftWing->SetLocalRotation(_leftRest);
    rightWing->SetLocalRotation(_rightRest);
    if (!body) return;
    body->SetLocalPosition(_bodyRestPos);
    body->SetLocalScale(_bodyRestScale);
}

void FlyingWingTweenAnimator::PlayAttackAnimation(std::function<void()> onAttackFrame,
                                                  std::function<void()> onComplete) {
    StopTweens();
    const TweenOptions strike{.ease = Ease::OutBack};
    // All four strike tweens run together. The squish is added to the rest scale, so by default a
    // body of scale 1 goes to 1.2, 0.8, 1.2.
    swing = Sequence::Create(this)
                .Chain(DOLocalRotate(leftWing, attackLeftWingEuler, attackDuration, strike))
                .Group(DOLocalRotate(rightWing, attackRightWingEuler, attackDuration, strike))
                .Group(DOLocalMove(body, _bodyRestPos + bodyRecoilOffset, attackDuration, strike))
                .Group(DOScale(body, _bodyRestScale + bodySquishScale, attackDuration, {.ease = Ease::OutQuad}));
    // Chained after the strike and ahead of the return, so it runs once the wings have reached
    // their attack angles.
    if (onAttackFrame) swing.ChainCallback(std::move(onAttackFrame));

    const TweenOptions settle{.ease = Ease::InOutSine};
    // With the default strike of 0.15 seconds the return takes 0.225, and the whole swing 0.375.
    const float returnDuration = attackDuration * kReturnFactor;
    swing.Chain(DOLocalRotate(leftWing, _leftRest, returnDuration, settle))
        .Group(DOLocalRotate(rightWing, _rightRest, returnDuration, settle))
        .Group(DOLocalMove(body, _bodyRestPos, returnDuration, settle))
        .Group(DOScale(body, _bodyRestScale, returnDuration, settle))
        .OnComplete([this, onComplete = std::move(onComplete)] {
            // Flapping resumes before the callback, so a callback that attacks again can stop
            // these loops instead of having them started over its swing.
            StartFlapping();
            if (onComplete) onComplete();
        });
}

void FlyingWingTweenAnimator::StartFlapping() {
    PlayTweens(leftWing, _leftRest, false);
    PlayTweens(rightWing, _rightRest, true);
}

void FlyingWingTweenAnimator::PlayTweens(Ref<Transform> wing, Quat rest, bool invertPhase) {
    // Ends the wing's earlier loop, so that repeated starts do not leave two tweens fighting over
    // it.
    DOKill(wing);
    const Vec3 axis = SqrLength(rotationAxis) > kEps ? Normalized(rotationAxis) : kForward;
    // With an angle of 35 the left wing goes from -35 to 35 while the right goes from 35 to -35,
    // so they turn opposite ways about the same axis.
    const float start = invertPhase ? flapAngle : -flapAngle;
    // Each angle is applied to the rest pose, not to the current one, so no error builds up over
    // endless beats.
    const auto turn = [wing, rest, axis](float angle) { wing->SetLocalRotation(rest * AngleAxis(angle, axis)); };
    const TweenOptions beat{.ease = flapEase, .cycles = kEndlessCycles, .cycleMode = CycleMode::Yoyo};
    const float duration = std::max(flapDuration, kShortestFlap);
    TweenRegistry::Track(Tweens::Value(wing, start, -start, duration, turn, beat.Settings()), wing);
}

void FlyingWingTweenAnimator::StopTweens() {
    swing.Stop();
    DOKill(leftWing);
    DOKill(rightWing);
    if (body) DOKill(body);
}

} // namespace battle
