#pragma once

#include "battle/damage/IKillable.h"
#include "data/design/enemies/SkinSet.h"

namespace engine {
class Animator;
class Collider;
class ParticleSystem;
} // namespace engine

namespace battle {

class Health;
class HealthBarUI;
class Hurtbox;
class TroopSkinManager;

ENUM(ETroopState, Idle = 0, Moving = 1, Attacking = 2, Die = 5)

/// A soldier of the player. It walks to its place by a rally flag, fights the nearest enemy along the road, and once
/// fallen stays down until its owner spawns it again.
class BaseTroop : public Component, public IKillable {
public:
    /// Activates it, at full health.
    virtual void Init(float newDamage, float newSpeed, float newMaxHealth, float attackRate, int level,
                      float newCritChance = 0);
    virtual void ApplyCombatStats(float newDamage, float newSpeed, float newMaxHealth, float attackRate, int level,
                                  bool restoreHealth, float newCritChance = 0);
    virtual int GetHealthBarLevel(int level) const { return level + 1; }
    /// Without a flag it rallies at the spawn point.
    virtual void Spawn(Ref<Transform> origin, Ref<Transform> flag);
    /// Heals it, and spawns it again if it has fallen.
    void Refresh(int level);
    void OnFlagChanged(Ref<Transform> flag);

    void SetSkinSet(const Asset<TroopSkinSet>& skinSet, bool applyNow);
    void SetVisualSkinLevel(int level) { ApplySkinForLevel(level); }
    void ApplySkinForLevel(int level);
    void SetVisualActive(bool active);
    void PlayUpgradeRoutine();

    void TakeDamage(const DamageDto& hit) override;
    void Die() override;
    bool IsDead() const override;
    Ref<Transform> GetTransform() const final { return Component::GetTransform(); }
    ClassType GetClassType() const override { return classType; }
    void SetClassType(ClassType value) { classType = value; }
    void SetDamageSource(const DamageSourceInfo& value) { damageSource = value; }

    bool HasEverSpawned() const { return static_cast<bool>(baseTransform); }
    /// From its death until its next spawn, even if it is healed meanwhile.
    bool HasFallen() const { return currentState == ETroopState::Die; }
    Ref<engine::Animator> Animator() const { return animator; }
    float Damage() const { return damage; }
    float CritChance() const { return critChance; }
    float Speed() const { return speed; }
    int SpawnPoint() const { return spawnPoint; }
    Vec3 TargetDestination() const { return targetDestination; }
    Ref<IKillable> CurrentEnemyTarget() const { return enemyTarget.Lock(); }
    const DamageSourceInfo& CurrentDamageSource() const { return damageSource; }

    void OnBound() override;
    void OnFrame() override;

    /// It guards its flag; otherwise it looks around itself, and stays where a fight ends.
    bool HaveBarracks = true;
    /// It acts only once its arrival has been shown.
    bool IsReady = false;
    Vec3 StandPos{0};

protected:
    BaseTroop() = default;

    virtual void OnNoEnemy();
    /// Takes this frame's step, and answers true once it is there.
    virtual bool MoveTo(Vec3 destination);
    virtual void Action();
    virtual void Attack();
    virtual void ExecuteAttack(Ref<IKillable> target);

private:
    static constexpr float OffsetToEachOther = 0.3f;

    void ScaleHealthToMaximum();
    void SetHittable(bool hittable);
    void WalkOrFight();
    void DetectEnemy();
    void SetState(ETroopState state);
    void HandleSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> skinAnimator);

    /// Its reach, in cells along the road.
    float radius = 1.9f;
    TargetType detectTargetType = TargetType::Ground;
    Ref<Hurtbox> hurtBox;
    Ref<Health> health;
    OptionalRef<HealthBarUI> healthBarUI;
    OptionalRef<engine::Animator> animator;
    OptionalRef<TroopSkinManager> skinManager;
    Asset<TroopSkinSet> defaultSkinSet;
    /// For a troop without a skin manager.
    OptionalRef<SceneObject> view;
    OptionalRef<ParticleSystem> deadVfx, upgradeEffect;
    Ref<Collider> coll;
    /// Its look and bar, which stand behind the middle.
    OptionalRef<Transform> figure;
    FIELDS(HaveBarracks, radius, detectTargetType, hurtBox, health, healthBarUI, animator, skinManager, defaultSkinSet,
           view, deadVfx, upgradeEffect, coll, figure)

    Ref<engine::Animator> fallbackAnimator;
    int lastVisualLevel = -1;
    float speed = 0;
    float damage = 0;
    float maxHealth = 100;
    float fireRate = 0;
    float critChance = 0;
    Vec3 targetDestination{0};
    Ref<Transform> baseTransform;
    Ref<Transform> flagTransform;
    float cdAttack = 0;
    int spawnPoint = 0;
    DamageSourceInfo damageSource;
    ClassType classType = ClassType::None;
    ETroopState currentState = ETroopState::Idle;
    ActiveRef<IKillable> enemyTarget;
    bool _goingToFlagFirst = false;
    TaskHandle deathTimer;
};

} // namespace battle
