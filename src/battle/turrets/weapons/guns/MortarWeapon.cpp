/*
 * Runs on a cooldown of its own, and looks for a target only when that runs out. Between shots the
 * head goes on turning towards the last one found.
 */
#include "battle/turrets/weapons/guns/MortarWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/towers/TurretStats.h"

namespace battle {

namespace {
constexpr float kBlastRadius = 0.5f;
}

REGISTER_COMPONENT(MortarWeapon)

void MortarWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    damage = StatValue(stats, StatTypes::Damage);
    // Starts with a full cooldown, so the first shot comes one interval after setup.
    AttackRate = fireCooldown = StatValue(stats, StatTypes::AttackRate);
    minAttackRange = StatValue(stats, StatTypes::MinAttackRnage) + RangeModifier();
    maxAttackRange = StatValue(stats, StatTypes::MaxAttackRange) + RangeModifier();
}

void MortarWeapon::OnFrame() {
    if (!IsOnDuty() || GameManager::Instance()->IsChapterEnd()) return;
    fireCooldown -= Time::Delta();
    if (CurrentTarget) {
        const Quat wanted = LookRotation(WithY(ToTarget(), 0));
        Head()->SetRotation(RotateTowards(Head()->Rotation(), wanted, rotationSpeed * Time::Delta()));
    }
    if (!CanPerformAction()) return;

    CurrentTarget = FindClosestEnemy(maxAttackRange, minAttackRange);
    // Adding keeps the overshoot: with a rate of 2, a cooldown of -0.05 becomes 1.95. The interval
    // is spent even if no enemy was found.
    fireCooldown += AttackRate;
    // After a very long frame the sum may still be negative. Starting over prevents a burst of
    // shots to catch up.
    if (fireCooldown < 0) fireCooldown = AttackRate;
    if (CurrentTarget) Action();
}

void MortarWeapon::Action() {
    HandleActionFeedback();
    app::PlaySfx(EClipType::MortarFire);
    FlashMuzzle();
    barrelRecoil.Play(AtTier(barrels, upgradeLevel));

    MortarProjectileData shell;
    shell.startPosition = FirePoint()->Position();
    shell.target = CurrentTarget->GetTransform();
    shell.damage = CalculateCrit();
    shell.damageRadius = kBlastRadius;
    Launch(projectileType, shell);
}

} // namespace battle
