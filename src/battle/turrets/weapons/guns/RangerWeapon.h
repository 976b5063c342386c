#pragma once

#include "battle/turrets/weapons/BaseWeapon.h"

namespace battle {

/// Spare: fires one arrow, at a target that its owner hands it, whenever its owner asks.
class RangerWeapon : public BaseWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    void SetTarget(Ref<Transform> target) { currentTarget = target; }
    void Action() override;

private:
    Ref<Transform> firePoint;
    FIELDS(firePoint)

    ActiveRef<Transform> currentTarget;
};

} // namespace battle
