#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"

namespace battle {

/// Lobs a shell at the closest enemy between a minimum and a maximum range. It looks for one once in each interval,
/// and its `rotationSpeed` is in degrees a second.
class MortarWeapon : public TurningWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    bool CanPerformAction() const override { return fireCooldown <= 0; }
    void Action() override;
    void OnFrame() override;

private:
    std::vector<Ref<Transform>> barrels;
    Recoil barrelRecoil{{0, -0.08f, 0}, 0.26f, {0, -0.22f, 0}, 0.2f};
    FIELDS(barrels, barrelRecoil)

    float minAttackRange = 0;
    float maxAttackRange = 0;
    float fireCooldown = 0;
};

} // namespace battle
