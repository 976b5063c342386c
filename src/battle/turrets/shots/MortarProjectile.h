#pragma once

#include "battle/damage/shots/BaseProjectile.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class Hitbox;

/// A shell that arcs to where its target stood at launch, and strikes everything within its blast there.
class MortarProjectile : public BaseProjectile {
public:
    void Init(const BaseProjectileData& data) override;
    void Action() override;
    void OnEnd() override;

private:
    Task<> Fly(Vec3 aimPoint);

    /// Along the straight line to the aim point.
    float speed = 1;
    OptionalRef<ParticleSystem> impactParticle;
    OptionalRef<SceneObject> trailParticle;
    Ref<Hitbox> hitbox;
    bool isOnHitCallEnd = false;
    FIELDS(speed, impactParticle, trailParticle, hitbox, isOnHitCallEnd)

    Ref<Transform> target;
    bool hasEnded = false;
};

} // namespace battle
