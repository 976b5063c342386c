/*
 * Turns a tower's stat list into the plain numbers that weapon modules read, and builds hit
 * records and projectile sources from them. Bind sets the tower and the origin, and ApplyStats
 * overwrites all the stat numbers in one go. The level, class, placement and weapon queries fall
 * back to neutral values without a tower, but DistanceTo needs an origin.
 */
#include "battle/turrets/composable/WeaponContext.h"

#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/turrets/weapons/WeaponRules.h"

namespace battle {

void WeaponContext::Bind(Ref<BaseTurret> turret, Ref<Transform> origin) {
    Turret = turret;
    Origin = origin;
}

void WeaponContext::ApplyStats(const StatList& stats, data::ProjectileType projectileType, float rangeModifier,
                               float minimumRangeWorldMultiplier, float maximumRangeWorldMultiplier) {
    ProjectileType = projectileType;
    Damage = StatValue(stats, StatTypes::Damage);
    AttackRate = StatValue(stats, StatTypes::AttackRate);
    AttackRange = StatValue(stats, StatTypes::AttackRange) + rangeModifier;
    // The range modifier is left out here, so a boost does not widen the dead zone around the
    // tower. A negative multiplier counts as 0.
    MinAttackRange = std::max(0.0f, minimumRangeWorldMultiplier) * StatValue(stats, StatTypes::MinAttackRnage);
    const float outer = StatValue(stats, StatTypes::MaxAttackRange);
    // Without a positive outer stat the attack range stands in, which already holds the modifier.
    // With range 5, modifier 1 and multiplier 2 the bound is 12; an outer stat of 8 makes it 18.
    MaxAttackRange = std::max(0.0f, maximumRangeWorldMultiplier) * (outer > 0 ? outer + rangeModifier : AttackRange);
    Cooldown = StatValue(stats, StatTypes::Cooldown);
    PushForce = StatValue(stats, StatTypes::Push);
    SlowPercent = StatValue(stats, StatTypes::SlowEffect);
    IgniteDamage = StatValue(stats, StatTypes::IgniteDamage);
    IgniteDuration = StatValue(stats, StatTypes::IgniteDuration);
    StunDuration = StatValue(stats, StatTypes::Stun);
    CritChance = StatValue(stats, StatTypes::CritChance);
}

int WeaponContext::UpgradeLevel() const {
    return Turret ? Turret->UpgradeLevel() : 0;
}

ClassType WeaponContext::SourceClass() const {
    return Turret ? Turret->GetClassType() : ClassType::None;
}

DamageSourceInfo WeaponContext::DamageSource() const {
    return DamageSourceInfo::FromTurret(Turret.Get());
}

bool WeaponContext::IsPlaced() const {
    return Turret && Turret->IsPlaced();
}

Ref<BaseWeapon> WeaponContext::Weapon() const {
    return Turret ? Turret->Weapon() : Ref<BaseWeapon>();
}

float WeaponContext::DistanceTo(const Transform& target) const {
    return DistanceXZ(Origin->Position(), target.Position());
}

CalculateDamage::Roll WeaponContext::CalculateCrit(Ref<IKillable> target) const {
    if (!target) return {Damage, false};
    // The bound tower is asked at the moment of the hit; the chance copied by ApplyStats serves
    // only when there is no tower.
    return RollTowerHit(Damage, Turret ? Turret->StatValueOf(StatTypes::CritChance) : CritChance);
}

DamageDto WeaponContext::CreateDamage(Ref<IKillable> target, Vec3 hitPoint) const {
    // One roll supplies both the damage and the crit flag, so the two agree in the record.
    const CalculateDamage::Roll roll = CalculateCrit(target);
    return {roll.damage, SourceClass(), roll.isCrit, hitPoint, DamageSource()};
}

void WeaponContext::PopulateProjectileSource(BaseProjectileData& projectileData) const {
    projectileData.sourceClass = SourceClass();
    projectileData.source = Turret ? Turret->Owner() : Ref<SceneObject>();
    projectileData.damageSource = DamageSource();
}

} // namespace battle
