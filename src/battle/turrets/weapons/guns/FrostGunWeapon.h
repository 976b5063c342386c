#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"

namespace battle {

/// Spare: the frost gun fights with `SlowProjectileEffect`. Fires homing shots that damage and slow the closest enemy.
class FrostGunWeapon : public TurningWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    void Action() override;
    void OnFrame() override;

private:
    std::vector<Ref<ParticleSystem>> attackParticles;
    FIELDS(attackParticles)

    float slowDownPercentage = 0;
};

} // namespace battle
