/*
 * Declares a thrown blade driven by three flags. Init makes it active, Action fires it, and fixed
 * steps do nothing until both are set; isReturning then picks the leg.
 */
#pragma once

#include "battle/damage/shots/BaseProjectile.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class Hurtbox;

/// A blade that flies out and back to where it was thrown, and hits whatever it passes once on each leg.
class BoomerangProjectile : public BaseProjectile {
public:
    void Init(const BaseProjectileData& data) override;
    void Action() override { isFired = true; }
    void OnEnd() override;
    void OnFixedStep() override;

private:
    static constexpr float ReturnStopDistance = 0.1f;
    static constexpr float HitVfxCooldown = 0.1f;

    void Sweep();
    void Move();
    void Spin();

    float spinSpeed = 720;
    Vec3 spinAxis = kForward;
    LayerMask targetLayer;
    // Used when the record's target type is None.
    TargetType defaultTargetType = TargetType::Air;
    OptionalRef<ParticleSystem> hitVfx;
    FIELDS(spinSpeed, spinAxis, targetLayer, defaultTargetType, hitVfx)

    float damage = 0;
    float radius = 0;
    float critChance = 0;
    float speed = 0;
    Vec3 startPosition{0}, endPosition{0}, moveDirection{0};
    ClassType sourceClassType = ClassType::None;
    DamageSourceInfo damageSource;
    TargetType targetType = TargetType::None;
    bool isActive = false;
    bool isFired = false;
    bool isReturning = false;
    // Refilled by each sweep; as a member it can keep its storage between steps.
    std::vector<Ref<Hurtbox>> inReach;
    // Those already hit on this leg; Init and the turn empty it.
    std::vector<ActiveRef<Hurtbox>> hitTargets;
    double lastHitVfxTime = 0;
};

} // namespace battle
