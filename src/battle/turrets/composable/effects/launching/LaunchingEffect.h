#pragma once

#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

/// The base of the effects that leave the hit to a pooled shot.
class LaunchingEffect : public BaseAttackEffect {
protected:
    /// Stamps the shooter on the record and fires. `fallback` is for a tower that names no projectile type. False when
    /// the pool gives nothing.
    static bool Launch(const WeaponContext& context, BaseProjectileData& shot,
                       ProjectileType fallback = ProjectileType::None);
    /// Of the fire point, or else of the weapon.
    static Vec3 LaunchPosition(const WeaponContext& context, Ref<Transform> firePoint);
};

} // namespace battle
