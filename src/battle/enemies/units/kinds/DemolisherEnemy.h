#pragma once

#include "battle/enemies/units/BaseEnemy.h"

namespace battle {

/// Blows itself up at the first thing that blocks it. That counts, and pays, as a kill.
class DemolisherEnemy : public BaseEnemy {
public:
    void Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) override;
    void AttackActionStart() override { SelfDestruct(); }
    /// One that met its target asleep goes off when it wakes.
    void AttackAction() override { SelfDestruct(); }

private:
    void SelfDestruct();

    /// The explosion: an inactive child, whose hitbox deals the demolisher's damage.
    Ref<battle::Hitbox> explodeParticle;
    /// How much further than the demolisher's own reach the blast carries.
    float extraBlastReach = 0.5f;
    FIELDS(explodeParticle, extraBlastReach)

    LooseEffect explosion;
};

} // namespace battle
