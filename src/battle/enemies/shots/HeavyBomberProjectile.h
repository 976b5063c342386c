#pragma once

#include "battle/damage/shots/HomingShot.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class Hitbox;

/// A lobbed bomb. Wherever its flight ends, it hurts everything within a tile radius.
class HeavyBomberProjectile : public HomingShot {
public:
    void Init(const BaseProjectileData& data) override;
    void OnEnd() override;

private:
    void Fly() override;
    void Blast();

    Ref<SceneObject> view;
    Ref<ParticleSystem> impactParticle;
    Ref<Hitbox> hitbox;
    float arcHeight = 2;
    float damageRadius = 1.5f;
    float reachDistance = 0.1f;
    FIELDS(view, impactParticle, hitbox, arcHeight, damageRadius, reachDistance)

    Vec3 startPosition{0};
    float progress = 0;
    float timeToHit = 1;
};

} // namespace battle
