/*
 * Strikes enemies on a fixed-step timer and keeps a list of the beams drawn to them. `Attack`
 * walks the enemies in range, and `StartBeam` adds a beam where the list has room. A beam that
 * ends reports to `OnBeamEnded`, which frees its place. Whatever changes the list calls
 * `ShowActivity` afterwards, so that the lights of the tower match it.
 */
#include "battle/turrets/weapons/beams/TeslaWeapon.h"

#include "battle/enemies/units/EnemyManager.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/render/model/MeshRenderer.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(TeslaWeapon)

void TeslaWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    enemiesInRange.Clear();
    ShowActivity();
}

void TeslaWeapon::Action() {
    HandleActionFeedback();
    const Ref<Transform> orb = AtTier(lightingOrbsTransform, upgradeLevel);
    // Ends the previous shake, so that two never pull at one orb together.
    TweenUtils::DOKill(orb, true);
    TweenUtils::DOShakePosition(orb, orbShakeDuration, orbPositionShake,
                                {.ease = orbShakeEase, .vibrato = orbShakeVibrato});
}

void TeslaWeapon::OnFrame() {
    if (const Ref<Transform> orb = AtTier(lightingOrbsTransform, upgradeLevel))
        orb->Rotate({0, 0, -orbRotationSpeed * Time::Delta()});
    HandleLoopSfx(EClipType::TeslaFire, BeamCount() > 0);
}

void TeslaWeapon::OnFixedStep() {
    if (!IsOnDuty() || Time::Scale() == 0) return;
    // Tested before this step's time is added, and the time stands still off duty or while the
    // game is paused.
    if (time >= AttackRate) Attack();
    time += Time::Delta();
}

void TeslaWeapon::Attack() {
    time = 0;
    EnemyManager::Instance()->AllEnemies(_targetBuffer);
    const Vec3 origin = Position();
    for (const Ref<IKillable>& enemy : _targetBuffer) {
        if (!enemy || enemy->IsDead() || Distance(origin, enemy->GetTransform()->Position()) > AttackRange) continue;
        StartBeam(enemy->GetTransform());
        // Does not depend on the beam: with a limit of 10 and 12 enemies in range, all 12 are
        // struck but at most 10 have a beam.
        Strike(*enemy);
    }
}

void TeslaWeapon::StartBeam(Ref<Transform> target) {
    TeslaProjectileData beam;
    beam.StartPosition = teslaLineSpawnPoint;
    beam.Parent = this;
    beam.Target = target;
    beam.color = currentColor;
    enemiesInRange.Add(beam, projectileType, AttackRange, maxConcurrentBeams);
    ShowActivity();
}

void TeslaWeapon::OnBeamEnded(Ref<Transform> target) {
    enemiesInRange.Remove(target);
    ShowActivity();
}

void TeslaWeapon::ShowActivity() {
    enemiesInRange.Show(muzzleVfx, AtTier(orbObjects, upgradeLevel));
}

} // namespace battle
