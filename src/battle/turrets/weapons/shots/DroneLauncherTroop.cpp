/*
 * Turns a troop's attack into a pooled homing bullet, filling its data with the target's transform
 * and the troop's damage, range and source.
 */
#include "battle/turrets/weapons/shots/DroneLauncherTroop.h"

#include "battle/turrets/projectiles/BaseProjectile.h"
#include "battle/turrets/projectiles/BaseProjectileData.h"

namespace battle {

REGISTER_COMPONENT(DroneLauncherTroop)

void DroneLauncherTroop::ExecuteAttack(Ref<IKillable> target) {
    if (!target) return;

    EnemyBulletData bullet;
    // A troop without a fire point shoots from its own position.
    bullet.startPosition = firePoint ? firePoint->Position() : GetTransform()->Position();
    bullet.target = target->GetTransform();
    bullet.damage = Damage();
    bullet.range = projectileRange;
    bullet.sourceClass = GetClassType();
    bullet.source = Owner();
    bullet.damageSource = CurrentDamageSource();
    BaseProjectile::LaunchPooled(projectileType, bullet);
}

} // namespace battle
