#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

ENUM(AimRotationMode, FlatYaw = 0, Full3D = 1)

/// Turns the tier's head towards the target.
class TransformAimController : public BaseAimController {
public:
    void Tick(const WeaponContext& context, const IKillable& target) override;
    bool IsReady(const WeaponContext& context, const IKillable& target) const override;

private:
    Ref<Transform> GetRotationPart(const WeaponContext& context) const { return context.AtView(rotationParts); }
    /// Nothing when the target is too close to have a direction.
    std::optional<Vec3> DirectionTo(const Transform& part, const IKillable& target) const;

    AimRotationMode mode = AimRotationMode::FlatYaw;
    std::vector<Ref<Transform>> rotationParts;
    /// The share of the remaining turn that a second covers.
    float rotationSpeed = 5;
    bool instantRotation = false;
    bool requireAimLock = false;
    float readyAngle = 10;
    /// For a part that is modelled facing another way.
    float yawOffset = 0;
    FIELDS(mode, rotationParts, rotationSpeed, instantRotation, requireAimLock, readyAngle, yawOffset)
};

/// For a weapon with nothing to turn.
class NoAimController : public BaseAimController {
public:
    void Tick(const WeaponContext&, const IKillable&) override {}
};

} // namespace battle
