#pragma once

#include "battle/damage/CalculateDamage.h"
#include "battle/damage/IKillable.h"
#include "battle/turrets/towers/TurretStats.h"
#include "data/design/StatData.h"
#include "data/enums/DeckItemTypes.h"

namespace battle {

class BaseTurret;
class BaseWeapon;
struct BaseProjectileData;

/// What the modules of one composable weapon share: the tower, and its stats as plain numbers. It builds the record
/// of every hit.
class WeaponContext : public Object {
public:
    void Bind(Ref<BaseTurret> turret, Ref<Transform> origin);
    void ApplyStats(const StatList& stats, data::ProjectileType projectileType, float rangeModifier,
                    float minimumRangeWorldMultiplier, float maximumRangeWorldMultiplier);

    int UpgradeLevel() const;
    /// The view tier, which picks the parts that turn, recoil and fire.
    int LevelView() const { return ViewTierOf(UpgradeLevel()); }
    /// The entry of a per-tier list; empty for an empty list.
    template <class T>
    const T& AtView(const std::vector<T>& parts) const {
        return AtTier(parts, LevelView());
    }
    ClassType SourceClass() const;
    DamageSourceInfo DamageSource() const;
    bool IsPlaced() const;
    Ref<BaseWeapon> Weapon() const;
    /// From the origin, on the ground plane.
    float DistanceTo(const Transform& target) const;

    CalculateDamage::Roll CalculateCrit(Ref<IKillable> target) const;
    DamageDto CreateDamage(Ref<IKillable> target, Vec3 hitPoint) const;
    void PopulateProjectileSource(BaseProjectileData& projectileData) const;

    Ref<BaseTurret> Turret;
    /// Every range is measured from here.
    Ref<Transform> Origin;
    data::ProjectileType ProjectileType = data::ProjectileType::None;
    /// With the weapon's boost.
    float Damage = 0;
    /// Seconds between shots.
    float AttackRate = 0;
    float AttackRange = 0;
    float MinAttackRange = 0;
    /// Negative for no bound.
    float MaxAttackRange = 0;
    /// A fuse's time.
    float Cooldown = 0;
    float PushForce = 0;
    float SlowPercent = 0;
    float IgniteDamage = 0;
    float IgniteDuration = 0;
    float StunDuration = 0;
    float CritChance = 0;
};

} // namespace battle
