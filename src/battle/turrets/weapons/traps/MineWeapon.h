#pragma once

#include "battle/turrets/weapons/Recoil.h"
#include "battle/turrets/weapons/traps/BaseAreaWeapon.h"

namespace battle {

/// The lights that blink in turn on one tier.
struct MineBeepParticle {
    std::vector<Ref<ParticleSystem>> particleSystems;
    FIELDS(particleSystems)
};

/// Arms when an enemy steps on it, hits those that are on it when its fuse ends, and then takes a while to re-arm.
class MineWeapon : public BaseAreaWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;

private:
    void Operate() override;
    Task<> FuseAndExplode();
    Task<> PlayBeepParticlesForCurrentLevel();
    void Explode();

    /// The mine itself on each tier.
    std::vector<Ref<Transform>> bodies;
    std::vector<MineBeepParticle> beepParticles;
    float fuseBeepInterval = 0.24f;
    Recoil explosionPulse{.scale = {0.12f, 0.06f, 0.12f}, .scaleDuration = 0.22f};
    FIELDS(bodies, beepParticles, fuseBeepInterval, explosionPulse)

    /// The fuse's time; `AttackRate` is the time to re-arm.
    float CoolDown = 0;
    bool isPrimed = false;
    bool isOnCooldown = false;
    float cooldownTimer = 0;
};

} // namespace battle
