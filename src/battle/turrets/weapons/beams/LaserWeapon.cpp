/*
 * Holds a beam on one target and burns it at intervals, harder the longer it is held. In each
 * frame the target is settled first, then the focus, the head and the beam, and last the damage if
 * it is due. `Focus` has to come before `Burn`, or a new target would be hit at the step earned on
 * the old one.
 */
#include "battle/turrets/weapons/beams/LaserWeapon.h"

#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/shots/TeslaProjectile.h"
#include "data/design/cards/ItemLevelupCalculator.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {

namespace {
constexpr float kSecondsPerFocusStep = 2;
constexpr int kLastFocusStep = 2;
} // namespace

REGISTER_COMPONENT(LaserWeapon)

void LaserWeapon::OnFrame() {
    HandleLoopSfx(EClipType::LaserMissile, static_cast<bool>(CurrentTarget));
    if (!IsOnDuty() || !KeepOrFindTarget()) return projectile->SetActive(false);
    Focus();
    TrackTarget();
    Action();
    if (CanPerformAction()) Burn();
}

void LaserWeapon::Focus() {
    if (CurrentTarget != prevTarget) {
        prevTarget = CurrentTarget;
        timeFocusEnemy = 0;
        levelDamage = 0;
    }
    timeFocusEnemy += Time::Delta();
    if (timeFocusEnemy < kSecondsPerFocusStep) return;
    timeFocusEnemy = 0;
    // The steps come at 2 and 4 seconds on one target. After that the level stays at 2.
    levelDamage = std::min(levelDamage + 1, kLastFocusStep);
}

void LaserWeapon::Action() {
    projectile->SetActive(true);
    // Filled anew in each frame, so that the beam follows the turning head and the moving target.
    TeslaProjectileData beam;
    beam.StartPosition = FirePoint();
    beam.Target = CurrentTarget->GetTransform();
    beam.Range = AttackRange;
    projectile->Init(beam);
    projectile->Action();
}

void LaserWeapon::Burn() {
    MarkFired();
    const float amount = Damage() * ItemLevelupCalculator::GetLaserMultiplierByStep(levelDamage);
    CurrentTarget->TakeDamage(CreateDamageDto(amount, false, TargetPosition()));
    laserRecoil.Play(Head());
    if (muzzleParticle) MoveToFirePoint(*muzzleParticle->GetTransform());
}

} // namespace battle
