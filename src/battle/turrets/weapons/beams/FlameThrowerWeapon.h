#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"

namespace battle {

/// Spare: the flame thrower fights with `ConeIgniteEffect`. Turns towards the enemy that has come nearest to the hall,
/// and while it faces that one, burns and ignites all in its cone.
class FlameThrowerWeapon : public TurningWeapon {
public:
    FlameThrowerWeapon() { rotationSpeed = 6; }
    void Initialize(const StatList& stats, ProjectileType projectile) override;

    void OnFrame() override;
    void OnFixedStep() override;
    void OnDisabled() override;

private:
    Ref<IKillable> FindEnemyNearestToHall() const;
    void GatherCone();
    bool IsFacingTarget() const;
    void LightFlame();
    void StopFlame();
    void ApplyDamageTick();
    void Ignite(Ref<IKillable> enemy) const;
    void BobNozzle();
    void RestNozzle();

    float aimAngleThreshold = 10;
    float rotationYawOffset = 0;
    float coneAngle = 90;
    Ref<ParticleSystem> flameVfx;
    Recoil attackRecoil{{0, 0, -0.015f}, 0.18f, {0.012f, 0, 0.012f}, 0.18f};
    Vec3 headLoopAxis{0, 0, -1};
    float headLoopAmplitude = 0.015f;
    float headLoopSpeed = 28;
    FIELDS(aimAngleThreshold, rotationYawOffset, coneAngle, flameVfx, attackRecoil, headLoopAxis, headLoopAmplitude,
           headLoopSpeed)

    float igniteDamage = 0;
    float igniteDuration = 0;
    float critChance = 0;
    float tickTimer = 0;
    float tickInterval = 0;
    std::vector<Ref<IKillable>> coneTargets;
    Ref<Transform> bobbingNozzle;
    Vec3 nozzleRest{0};
    bool isAttacking = false;
    bool wasFacingTarget = false;
};

} // namespace battle
