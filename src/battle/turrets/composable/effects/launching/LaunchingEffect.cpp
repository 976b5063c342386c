#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

#include "battle/damage/shots/BaseProjectile.h"

namespace battle {

bool LaunchingEffect::Launch(const WeaponContext& context, BaseProjectileData& shot, ProjectileType fallback) {
    context.PopulateProjectileSource(shot);
    const bool namesType = context.ProjectileType != ProjectileType::None;
    return BaseProjectile::LaunchPooled(namesType ? context.ProjectileType : fallback, shot);
}

Vec3 LaunchingEffect::LaunchPosition(const WeaponContext& context, Ref<Transform> firePoint) {
    return (firePoint ? firePoint : context.Origin)->Position();
}

} // namespace battle
