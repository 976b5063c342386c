/*
 * Flies a pooled bullet towards a moving target. Init places and arms it, but it stays put until
 * Action sets isFired. Each fixed step then moves it towards a point a little above the target,
 * until a hit or the loss of the target calls OnEnd.
 */
#include "battle/turrets/weapons/shots/DroneLauncherBullet.h"

#include "battle/enemies/damage/Hitbox.h"
#include "battle/turrets/projectiles/BaseProjectileData.h"

namespace battle {

namespace {
constexpr float kAimHeight = 0.3f;
}

REGISTER_COMPONENT(DroneLauncherBullet)

void DroneLauncherBullet::Init(const BaseProjectileData& data) {
    const auto& bullet = data.As<EnemyBulletData>();
    GetTransform()->SetPosition(bullet.startPosition);
    target = ShotTarget(bullet.target);
    isActive = true;
    hitbox->Init(bullet.damage, bullet.range, 0, bullet.sourceClass, bullet.damageSource, bullet.source);
    // A bullet is reused, so any old subscription is dropped before a new one is added.
    hitbox->OnHit.Unsubscribe(this);
    hitbox->OnHit.Subscribe(this, &DroneLauncherBullet::OnEnd);
}

void DroneLauncherBullet::OnFixedStep() {
    if (!isActive || !isFired) return;
    if (!target.GetTransform()) return OnEnd();
    const Vec3 from = GetTransform()->Position();
    const Vec3 aim = target.Position() + kUp * kAimHeight;
    GetTransform()->SetPosition(MoveTowards(from, aim, speed * Time::Delta()));
    Face(aim - from);
}

void DroneLauncherBullet::OnEnd() {
    // Disarm clears isActive before the impact plays, so a second call ends here and the bullet is
    // returned once.
    if (!isActive) return;
    Disarm();
    PlayImpact();
    ReturnToPool();
}

void DroneLauncherBullet::Disarm() {
    isFired = isActive = false;
    target = {};
    hitbox->OnHit.Unsubscribe(this);
}

} // namespace battle
