#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

#include "battle/enemies/spawning/SpawnManager.h"

namespace battle {

bool LaunchingEffect::Launch(const WeaponContext& context, BaseProjectileData& shot, ProjectileType fallback) {
    context.PopulateProjectileSource(shot);
    const bool namesType = context.ProjectileType != ProjectileType::None;
    return SpawnManager::Launch(namesType ? context.ProjectileType : fallback, shot);
}

Vec3 LaunchingEffect::LaunchPosition(const WeaponContext& context, Ref<Transform> firePoint) {
    return (firePoint ? firePoint : context.Origin)->Position();
}

} // namespace battle
