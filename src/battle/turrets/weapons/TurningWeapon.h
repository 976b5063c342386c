#pragma once

#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/turrets/weapons/Recoil.h"

namespace battle {

/// A weapon with a head that turns towards its target, and a fire point, for each view tier.
class TurningWeapon : public BaseWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType /*projectile*/) override { ReadCombatStats(stats); }

protected:
    /// The weapon itself stands in for a missing head, and the head for a missing fire point.
    Ref<Transform> Head() const;
    Ref<Transform> FirePoint() const;
    Vec3 TargetPosition() const { return CurrentTarget->GetTransform()->Position(); }
    Vec3 ToTarget() const { return TargetPosition() - Head()->Position(); }
    /// Eases the head this frame's share of the way.
    void TurnHeadTo(Quat wanted) const;
    /// The same towards the target, if there is one, on the board plane.
    void TrackTarget() const;
    /// Moves the muzzle effect to the fire point, and plays it.
    void FlashMuzzle() const;
    void MoveToFirePoint(Transform& effect) const;

    std::vector<Ref<Transform>> rotationParts, firePoints;
    float rotationSpeed = 5;
    FIELDS(rotationParts, firePoints, rotationSpeed)
};

} // namespace battle
