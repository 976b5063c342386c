#pragma once

#include "battle/damage/shots/BaseProjectile.h"
#include "engine/scene/Layers.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// A shot that runs straight along the ground, sweeping what it meets, until it leaves the road.
class RollingShot : public BaseProjectile {
public:
    void Action() override { isFired = true; }
    void OnEnd() override;
    void OnFixedStep() override;

protected:
    void Load(const RollingProjectileData& shot);
    virtual void Sweep() = 0;
    /// To the middle of a cell of road.
    virtual float DistanceTo(Vec3 point) const = 0;

    LayerMask enemyLayer;
    TargetType targetType = TargetType::Ground;
    Vec3 moveDirection{0};
    float stunDuration = 0;

private:
    static constexpr float MAX_DISTANCE = 1.1f;

    Task<> CheckHitGround();
    bool IsOnRoad() const;
    void LeaveTrail();

    float speed = 3;
    Prefab trailParticleTemplate;
    FIELDS(speed, enemyLayer, targetType, trailParticleTemplate)

    Ref<ParticleSystem> trailInstance;
    TaskHandle groundCheck;
    bool isFired = false;
    bool isActive = false;
};

} // namespace battle
