#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace battle {

ENUM(WheelAxisMode, LocalX = 0, LocalY = 1, LocalZ = 2, CustomVector = 3)

/// Spins a wheel and lets it bounce, from the moment it is enabled.
class WheelRotator : public Component {
public:
    using AxisMode = WheelAxisMode;

    /// Freezes the wheel where it is, until it is enabled anew.
    void Stop();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void StartRotationTween();
    void StartBounceTween();
    Quat RotationAt(float angle) const;

    /// Its own transform when unset.
    OptionalRef<Transform> target;
    bool enableRotation = true;
    AxisMode axisMode = AxisMode::LocalX;
    Vec3 customAxis = kRight;
    /// Degrees a second; the sign gives the direction.
    float rotationSpeed = 180;
    float rotationDegreesPerLoop = 360;
    Ease rotationEase = Ease::Linear;
    bool enableBounce = true;
    float bounceScaleMultiplier = 1.05f;
    float bounceDuration = 0.35f;
    Ease bounceEase = Ease::OutQuad;
    FIELDS(target, enableRotation, axisMode, customAxis, rotationSpeed, rotationDegreesPerLoop, rotationEase,
           enableBounce, bounceScaleMultiplier, bounceDuration, bounceEase)

    Vec3 _initialScale{1};
    Vec3 _startEuler{0};
    Quat _startRot = kNoRotation;
};

} // namespace battle
