#include "battle/turrets/weapons/shots/DroneLauncherTroop.h"

#include "battle/core/manager/SpawnManager.h"
#include "battle/turrets/projectiles/BaseProjectile.h"
#include "battle/turrets/projectiles/BaseProjectileData.h"

namespace battle {

REGISTER_COMPONENT(DroneLauncherTroop)

void DroneLauncherTroop::ExecuteAttack(Ref<IKillable> target) {
    const Ref<SpawnManager> spawner = SpawnManager::Instance();
    if (!target || !spawner) return;
    const Ref<BaseProjectile> shot = spawner->SpawnProjectile(projectileType);
    if (!shot) return;

    EnemyBulletData bullet;
    bullet.startPosition = firePoint ? firePoint->Position() : GetTransform()->Position();
    bullet.target = target->GetTransform();
    bullet.damage = Damage();
    bullet.range = projectileRange;
    bullet.sourceClass = GetClassType();
    bullet.source = Owner();
    bullet.damageSource = CurrentDamageSource();
    shot->Init(bullet);
    shot->Action();
}

} // namespace battle
