/*
 * Follows its target in every frame and, when ready, books a shot, looks for a target and fires.
 * The slow effect is read once with the stats and travels with each shot.
 */
#include "battle/turrets/weapons/guns/FrostGunWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
const Recoil kRecoil{{0, 0, -0.02f}, 1, {0.2f, 0, 0.2f}, 0.3f, Ease::OutBack};
}

REGISTER_COMPONENT(FrostGunWeapon)

void FrostGunWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    slowDownPercentage = StatValue(stats, StatTypes::SlowEffect);
}

void FrostGunWeapon::OnFrame() {
    if (!IsOnDuty()) return;
    TrackTarget();
    // The search runs only when the weapon is ready. There is no test of aim, so a shot at a newly
    // found target may leave while the head is still turning.
    if (CanPerformAction() && BookShotAndFindTarget()) Action();
}

void FrostGunWeapon::Action() {
    HandleActionFeedback();
    app::PlaySfx(EClipType::FrostGunFire);
    FrostGunProjectileData shot;
    shot.startPosition = FirePoint()->Position();
    shot.target = CurrentTarget.Lock();
    shot.damage = CalculateCrit();
    shot.range = kShotHitRadius;
    shot.slowDownPercentage = slowDownPercentage;
    Launch(projectileType, shot);

    if (const Ref<ParticleSystem> burst = AtTier(attackParticles, upgradeLevel)) burst->Play();
    kRecoil.Play(Head());
}

} // namespace battle
