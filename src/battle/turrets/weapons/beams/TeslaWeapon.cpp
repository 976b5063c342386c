#include "battle/turrets/weapons/beams/TeslaWeapon.h"

#include "battle/enemies/units/EnemyManager.h"
#include "battle/turrets/projectiles/BaseProjectileData.h"
#include "battle/turrets/towers/TurretStats.h"
#include "engine/render/model/MeshRenderer.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kBeamSlack = 0.2f;
constexpr float kActiveGlow = 0.3f;
} // namespace

REGISTER_COMPONENT(TeslaWeapon)

void TeslaWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    ReadCombatStats(stats);
    enemiesInRange.clear();
    ShowActivity();
}

void TeslaWeapon::Action() {
    HandleActionFeedback();
    const Ref<Transform> orb = AtTier(lightingOrbsTransform, upgradeLevel);
    TweenUtils::DOKill(orb, true);
    TweenUtils::DOShakePosition(orb, orbShakeDuration, orbPositionShake,
                                {.ease = orbShakeEase, .vibrato = orbShakeVibrato});
}

void TeslaWeapon::OnFrame() {
    if (const Ref<Transform> orb = AtTier(lightingOrbsTransform, upgradeLevel))
        orb->Rotate({0, 0, -orbRotationSpeed * Time::Delta()});
    HandleLoopSfx(app::EClipType::TeslaFire, !enemiesInRange.empty());
}

void TeslaWeapon::OnFixedStep() {
    if (!IsOnDuty() || Time::Scale() == 0) return;
    if (time >= AttackRate) Attack();
    time += Time::Delta();
}

void TeslaWeapon::Attack() {
    time = 0;
    EnemyManager::Instance()->AllEnemies(targetBuffer);
    const Vec3 origin = Position();
    for (const Ref<IKillable>& enemy : targetBuffer) {
        if (!enemy || enemy->IsDead() || Distance(origin, enemy->GetTransform()->Position()) > AttackRange) continue;
        StartBeam(enemy->GetTransform());
        Strike(*enemy);
    }
}

void TeslaWeapon::StartBeam(Ref<Transform> target) {
    if (BeamCount() >= maxConcurrentBeams || std::ranges::count(enemiesInRange, target) > 0) return;
    enemiesInRange.push_back(target);
    ShowActivity();

    TeslaProjectileData beam;
    beam.StartPosition = teslaLineSpawnPoint;
    beam.Parent = this;
    beam.Target = target;
    beam.Range = AttackRange + kBeamSlack;
    beam.color = currentColor;
    if (!Launch(projectileType, beam)) OnBeamEnded(target);
}

void TeslaWeapon::OnBeamEnded(Ref<Transform> target) {
    // A target that was destroyed meanwhile equals every other lapsed entry, so those go too.
    if (std::erase(enemiesInRange, target) > 0) ShowActivity();
}

void TeslaWeapon::ShowActivity() {
    const bool isActive = !enemiesInRange.empty();
    if (muzzleVfx) muzzleVfx->SetActive(isActive);
    if (const Ref<MeshRenderer> orb = AtTier(orbObjects, upgradeLevel)) orb->glow = isActive ? kActiveGlow : 0;
}

} // namespace battle
