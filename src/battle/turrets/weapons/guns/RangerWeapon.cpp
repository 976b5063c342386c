/*
 * Fires one shot per call at a target set beforehand, with no search or timing of its own here.
 */
#include "battle/turrets/weapons/guns/RangerWeapon.h"

#include "battle/damage/shots/BaseProjectileData.h"

namespace battle {

REGISTER_COMPONENT(RangerWeapon)

void RangerWeapon::Initialize(const StatList& stats, ProjectileType projectile) {
    damage = StatValue(stats, StatTypes::Damage);
    AttackRate = StatValue(stats, StatTypes::AttackSpeed);
    projectileType = projectile;
}

void RangerWeapon::Action() {
    // The target may have lapsed since it was handed over, so it is tested at each shot.
    if (!currentTarget) return;
    HandleActionFeedback();
    RangerProjectileData arrow;
    arrow.startPosition = firePoint->Position();
    arrow.target = currentTarget.Lock();
    arrow.damage = CalculateCrit();
    arrow.damageRange = kShotHitRadius;
    Launch(projectileType, arrow);
}

} // namespace battle
