#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

#include "battle/core/manager/SpawnManager.h"
#include "battle/turrets/projectiles/BaseProjectile.h"

namespace battle {

bool LaunchingEffect::Launch(const WeaponContext& context, BaseProjectileData& shot, ProjectileType fallback) {
    const Ref<SpawnManager> spawner = SpawnManager::Instance();
    if (!spawner) return false;
    const Ref<BaseProjectile> projectile =
        spawner->SpawnProjectile(context.ProjectileType == ProjectileType::None ? fallback : context.ProjectileType);
    if (!projectile) return false;
    context.PopulateProjectileSource(shot);
    projectile->Init(shot);
    projectile->Action();
    return true;
}

Vec3 LaunchingEffect::LaunchPosition(const WeaponContext& context, Ref<Transform> firePoint) {
    return (firePoint ? firePoint : context.Origin)->Position();
}

} // namespace battle
