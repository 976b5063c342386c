#pragma once

#include "battle/turrets/shots/rolling/RollingShot.h"

namespace battle {

class BaseEnemy;

/// A gust. It does no damage, and pushes back, once each, the ordinary enemies that walk along its line.
class WindBlowerProjectile : public RollingShot {
public:
    void Init(const BaseProjectileData& data) override;

private:
    void Sweep() override;
    float DistanceTo(Vec3 point) const override;
    void Push(BaseEnemy& enemy) const;
    bool HasKnocked(Ref<SceneObject> enemy) const;
    bool WalksAlongWind(const BaseEnemy& enemy) const;

    Vec3 detectionBoxSize{1};
    float allowedAngleFromMovement = 45;
    FIELDS(detectionBoxSize, allowedAngleFromMovement)

    float pushForce = 0;
    /// Each enemy's object, and which of its pooled lives it was.
    std::set<std::pair<int, uint32_t>> knockedEnemies;
};

} // namespace battle
