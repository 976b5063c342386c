/*
 * Runs the mine through waiting, fuse and re-arming. Operate starts the fuse when the base's list
 * has an enemy, and isPrimed keeps a second fuse from starting meanwhile. When the fuse ends, the
 * cooldown begins.
 */
#include "battle/turrets/weapons/traps/MineWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(MineWeapon)

void MineWeapon::Initialize(const StatList& stats, ProjectileType projectile) {
    BaseAreaWeapon::Initialize(stats, projectile);
    CoolDown = StatValue(stats, StatTypes::Cooldown);
}

void MineWeapon::Operate() {
    if (isOnCooldown) {
        cooldownTimer += Time::Delta();
        isOnCooldown = cooldownTimer < AttackRate;
    } else if (!isPrimed && !targets.empty()) {
        Start(FuseAndExplode());
    }
}

Task<> MineWeapon::FuseAndExplode() {
    // Must be set before the beeps start, as their loop runs only while it holds.
    isPrimed = true;
    Start(PlayBeepParticlesForCurrentLevel());
    co_await Seconds(CoolDown);
    // The list is refreshed at the moment of the blast. If everyone has left, nothing explodes,
    // yet the cooldown is still spent.
    DetectObjects();
    if (!targets.empty()) Explode();
    isPrimed = false;
    cooldownTimer = 0;
    isOnCooldown = true;
}

void MineWeapon::Explode() {
    explosionPulse.Play(AtTier(bodies, upgradeLevel));
    if (muzzleParticle) muzzleParticle->Play();
    ApplyDamageToCurrentTargets(false);
    app::PlaySfx(EClipType::MinesExplode);
    HandleActionFeedback();
}

Task<> MineWeapon::PlayBeepParticlesForCurrentLevel() {
    // The copy keeps the same lights for the whole fuse, even if the tier changes between beeps.
    const std::vector<Ref<ParticleSystem>> lights = AtTier(beepParticles, upgradeLevel).particleSystems;
    for (size_t beep = 0; isPrimed && !lights.empty(); ++beep) {
        lights[beep % lights.size()]->Play();
        app::PlaySfx(EClipType::MinesFuse);
        co_await Seconds(fuseBeepInterval);
    }
}

} // namespace battle
