/*
 * Turns a transform in an endless loop and pulses its scale while the component is enabled.
 * Creation settles which transform is driven and its resting scale; enabling takes the present
 * rotation as the base, and both tweens work from these stored values.
 */
#include "battle/enemies/animation/WheelRotator.h"

#include "engine/tween/Tweens.h"
#include "foundation/tween/TweenRegistry.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kShortestBounce = 0.01f;
}

REGISTER_COMPONENT(WheelRotator)

void WheelRotator::Stop() {
    TweenUtils::DOKill(target);
}

void WheelRotator::OnCreated() {
    if (!target) target = GetTransform();
    _initialScale = target->LocalScale();
}

void WheelRotator::OnEnabled() {
    // Old tweens on the target must go first, or they would go on writing the pose that is reset
    // and read here.
    Stop();
    target->SetLocalScale(_initialScale);
    _startEuler = target->LocalEulerAngles();
    _startRot = target->LocalRotation();
    if (enableRotation) StartRotationTween();
    if (enableBounce) StartBounceTween();
}

void WheelRotator::OnDisabled() {
    if (!target) return;
    Stop();
    target->SetLocalScale(_initialScale);
    target->SetLocalRotation(_startRot);
}

void WheelRotator::StartRotationTween() {
    if (Approximately(rotationSpeed, 0) || rotationDegreesPerLoop == 0) return;
    const float end = rotationSpeed < 0 ? -rotationDegreesPerLoop : rotationDegreesPerLoop;
    // The speed sets the length of a loop: 360 degrees at 180 a second take 2 seconds. The
    // direction lies in the end angle alone.
    const float duration = std::abs(rotationDegreesPerLoop / rotationSpeed);
    const auto turn = [this](float angle) { target->SetLocalRotation(RotationAt(angle)); };
    const TweenOptions spin{.ease = rotationEase, .cycles = kEndlessCycles};
    TweenRegistry::Track(Tweens::Value(this, 0.0f, end, duration, turn, spin.Settings()), target);
}

void WheelRotator::StartBounceTween() {
    const Vec3 peak = _initialScale * std::max(bounceScaleMultiplier, TweenUtils::kEps);
    TweenUtils::DOScale(target, peak, std::max(bounceDuration, kShortestBounce),
                        {.ease = bounceEase, .cycles = kEndlessCycles, .cycleMode = CycleMode::Yoyo});
}

Quat WheelRotator::RotationAt(float angle) const {
    if (axisMode == AxisMode::CustomVector) {
        // Multiplied on the right, the turn is about the wheel's own axis. A zero axis cannot be
        // normalized, hence the fallback.
        return _startRot * AngleAxis(angle, SqrLength(customAxis) > 0 ? glm::normalize(customAxis) : kRight);
    }
    Vec3 angles = _startEuler;
    // The values 0 to 2 of the mode double as the index of x, y or z.
    angles[static_cast<int>(axisMode)] += angle;
    return Euler(angles);
}

} // namespace battle
