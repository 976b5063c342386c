#include "battle/turrets/troops/DroneLauncherTroop.h"

#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/enemies/spawning/SpawnManager.h"

namespace battle {

REGISTER_COMPONENT(DroneLauncherTroop)

void DroneLauncherTroop::ExecuteAttack(Ref<IKillable> target) {
    if (!target) return;

    EnemyBulletData bullet;
    bullet.startPosition = firePoint ? firePoint->Position() : GetTransform()->Position();
    bullet.target = target->GetTransform();
    bullet.damage = Damage();
    bullet.range = projectileRange;
    bullet.sourceClass = GetClassType();
    bullet.source = Owner();
    bullet.damageSource = CurrentDamageSource();
    SpawnManager::Launch(projectileType, bullet);
}

} // namespace battle
