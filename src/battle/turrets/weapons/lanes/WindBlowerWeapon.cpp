/*
 * Turns the fins and blows a gust when a short box sweep ahead meets a target. OnFrame spins the
 * blades first, then checks readiness and the scan, marks the shot and calls Blow. Both Blow and
 * Action play the attack animation, which speeds the fins up through currentFinSpeed and lets a
 * tween bring them back to idle.
 */
#include "battle/turrets/weapons/lanes/WindBlowerWeapon.h"

#include "app/sound/SoundManager.h"
#include "battle/damage/Hurtbox.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretStats.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "data/CurrentSave.h"
#include "data/records/CardItems.h"
#include "data/save/PlayerData.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tweens.h"

namespace battle {

namespace {
constexpr float kScanHeight = 0.3f;
constexpr float kScanHalfSize = 0.4f;
constexpr float kScanLength = 1.5f;
constexpr float kGustLength = 10;
} // namespace

REGISTER_COMPONENT(WindBlowerWeapon)

void WindBlowerWeapon::Initialize(const StatList& stats, ProjectileType /*projectile*/) {
    AttackRate = StatValue(stats, StatTypes::AttackRate);
    PushForce = StatValue(stats, StatTypes::Push);
    currentFinSpeed = idleFinSpeed;
}

void WindBlowerWeapon::Action() {
    HandleActionFeedback();
    PlayAttackAnimation();
}

void WindBlowerWeapon::OnFrame() {
    if (!IsOnDuty()) return;
    // The blades turn on every frame on duty, whether or not a shot is due. At 160 degrees a
    // second, a frame of 0.02 seconds turns them by 3.2 degrees.
    for (const Ref<Transform>& blade : turretFins)
        blade->Rotate({currentFinSpeed * Time::Delta(), 0, 0});
    if (!CanPerformAction() || !HasTargetAhead()) return;
    MarkFired();
    Blow();
}

bool WindBlowerWeapon::HasTargetAhead() const {
    // The scan keeps the fire point's ground position but uses a fixed height, so the height of
    // the model does not matter.
    const Shape box = Shape::Box(WithY(firePoint->Position(), kScanHeight), Vec3(kScanHalfSize), firePoint->Rotation());
    return static_cast<bool>(SweepForTarget(box, GetTransform()->Forward(), kScanLength));
}

void WindBlowerWeapon::Blow() {
    PlayAttackAnimation();
    app::PlaySfx(EClipType::WindBlowerFire);
    WindBlowerProjectileData gust;
    gust.startPosition = firePoint->Position();
    gust.targetPosition = gust.startPosition + firePoint->Forward() * kGustLength;
    gust.damage = CalculateCrit().damage;
    gust.duration = stunDuration;
    // The push grows from the level of the player's card for this tower; without such a card,
    // level 0 is used.
    const TurretItemPtr card = CurrentPlayerData().GetTurretItemByType(parentTurret->TurretType());
    gust.pushForce = GustForce(PushForce, card ? card->level : 0);
    Launch(projectileType, gust);
}

void WindBlowerWeapon::PlayAttackAnimation() {
    bodyPunch.Play(AtTier(upgradeViews, upgradeLevel));
    headPunch.Play(AtTier(headParts, upgradeLevel));
    // An earlier tween must stop first, or its callback would keep writing currentFinSpeed
    // alongside the new one.
    finSpeedTween.Stop();
    currentFinSpeed = attackFinSpeed;
    finSpeedTween = Tweens::Value(this, attackFinSpeed, idleFinSpeed, finReturnDuration,
                                  [this](float speed) { currentFinSpeed = speed; }, {.ease = finReturnEase});
}

} // namespace battle
