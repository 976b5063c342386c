#pragma once

#include "battle/enemies/units/BaseEnemy.h"

namespace battle {

/// What the chicken booster turns a unit into. It starts alive at `kStartHealth`, pecks for 1, and walks or flies as
/// the unit did: give it one of its two movers with `SetMover`, then call `Init` again.
class ChickenEnemy : public BaseEnemy {
public:
    static constexpr float kStartHealth = 100;

    Ref<BaseMover> GroundMover() const { return simpleMover; }
    Ref<BaseMover> AirMover() const { return flyingMover; }

    void Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id) override;
    void Init(const EnemyData& data) override;

protected:
    void AssignStats(const StatData& stat) override;

private:
    Ref<SimpleMover> simpleMover;
    Ref<FlyingMover> flyingMover;
    FIELDS(simpleMover, flyingMover)
};

} // namespace battle
