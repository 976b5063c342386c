#pragma once

#include "battle/damage/CalculateDamage.h"
#include "battle/damage/IKillable.h"
#include "data/design/StatData.h"
#include "data/enums/DeckItemTypes.h"
#include "data/enums/EClipType.h"
#include "data/enums/EnemyTypes.h"
#include "engine/audio/SoundInstance.h"
#include "foundation/Prelude.h"

namespace engine {
class Animator;
class ParticleSystem;
struct Shape;
} // namespace engine

namespace battle {

class BaseProjectile;
class BaseTurret;
class Hurtbox;
struct BaseProjectileData;

/// What every weapon shares: its tower's numbers, the fire clock, the search for the nearest enemy, critical hits,
/// the timed damage boost and the looping fire sound.
class BaseWeapon : public Component {
public:
    // The tower calls these.
    virtual void Bind(Ref<battle::BaseTurret> tower) { SetParentTurret(tower); }
    virtual void SetClassType(data::ClassType value) { classType = value; }
    virtual void ApplyStats(const StatList& stats, ProjectileType projectile);
    virtual void UpgradeView(int tier) { upgradeLevel = tier; }
    virtual void StopWeapon() {}

    /// Each kind reads its stats here.
    virtual void Initialize(const StatList& /*stats*/, ProjectileType /*projectile*/) {}
    virtual void Action() { HandleActionFeedback(); }
    virtual bool CanPerformAction() const;
    virtual void HandleActionFeedback();
    virtual void OnGameStateChanged() {}
    /// Distances are measured on the board plane, and both bounds count.
    virtual Ref<IKillable> FindClosestEnemy(float maxRange, float minRange = 0) const;
    virtual bool IsTargetInRange(Ref<IKillable> target) const;

    void MarkFired();
    CalculateDamage::Roll CalculateCrit() const;
    DamageDto CreateDamageDto(float amount, bool isCrit, Vec3 hitPoint) const;
    DamageSourceInfo GetDamageSourceInfo() const;
    void PopulateProjectileSource(BaseProjectileData& data) const;
    float GetDistance(const Transform& target) const;
    /// Replaces a running boost, and lasts its own duration.
    void BoostDamage(float percent, float duration);
    /// The loop sounds only while the battle is in play.
    void HandleLoopSfx(EClipType clip, bool isActive);
    void StopPlayingSfx();
    void Shooted(bool value) { hasShoot = value; }
    void SetParentTurret(Ref<battle::BaseTurret> tower) { parentTurret = tower; }

    /// With the boost.
    float Damage() const { return damage + damage * percentBoostDamage / 100; }
    void SetDamage(float value) { damage = value; }
    static float RangeModifier();
    bool HasShoot() const { return hasShoot; }
    data::ClassType ClassType() const { return classType; }
    Ref<battle::BaseTurret> BaseTurret() const { return parentTurret; }
    /// The tower's view tier.
    int UpgradeLevel() const { return upgradeLevel; }
    data::TargetType TargetType() const { return targetType; }
    Ref<SceneObject> MuzzleVfx() const { return muzzleVfx; }
    Ref<ParticleSystem> MuzzleParticle() const { return muzzleParticle; }

    void OnEnabled() override;
    void OnDisabled() override;

    /// Seconds between two attacks.
    float AttackRate = 0;
    float AttackRange = 0;
    float PushForce = 0;
    double LastFireTime = 0;
    ActiveRef<IKillable> CurrentTarget;

protected:
    /// How near a homing shot must come.
    static constexpr float kShotHitRadius = 0.1f;

    /// True while its tower stands on the board, and not in the player's hand.
    bool IsOnDuty() const;
    Vec3 Position() const { return GetTransform()->Position(); }
    /// Takes `damage`, `AttackRate` and `AttackRange`.
    void ReadCombatStats(const StatList& stats);
    /// Its layer and kind are the weapon's, and its unit lives.
    bool MayTarget(const Hurtbox& hurtbox) const;
    /// Keeps the target while it lives and stays in range, or else takes the closest. False when there is none.
    bool KeepOrFindTarget();
    /// Books a shot, with or without a target, and takes the closest. False when there is none.
    bool BookShotAndFindTarget();
    /// What the shape meets first, if that is a hurtbox of the weapon's kind.
    Ref<Hurtbox> SweepForTarget(const Shape& shape, Vec3 direction, float distance) const;
    /// A hit of `CalculateCrit` at that point.
    DamageDto RollHit(Vec3 hitPoint) const;
    void Strike(IKillable& target) const;
    /// Fires a pooled shot in the tower's name. False when the pool gives none.
    bool Launch(ProjectileType type, BaseProjectileData& data) const;

    OptionalRef<SceneObject> muzzleVfx;
    OptionalRef<ParticleSystem> muzzleParticle;
    OptionalRef<Animator> animator;
    OptionalRef<ParticleSystem> ActionFeedback;
    data::TargetType targetType = data::TargetType::None;
    LayerMask targetLayer;
    FIELDS(muzzleVfx, muzzleParticle, animator, ActionFeedback, targetType, targetLayer)

    Ref<battle::BaseTurret> parentTurret;
    data::ClassType classType = data::ClassType::None;
    ProjectileType projectileType = ProjectileType::None;
    int upgradeLevel = 0;
    float damage = 0;

private:
    bool hasShoot = false;
    float percentBoostDamage = 0;
    TaskHandle boost;
    SoundInstance _eventInstance;
};

/// The support tower's weapon, which does nothing.
class SupportWeapon : public BaseWeapon {};

} // namespace battle
