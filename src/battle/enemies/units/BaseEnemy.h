#pragma once

#include "battle/damage/IKillable.h"
#include "battle/damage/IStatProvider.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/enemies/visuals/LooseEffect.h"
#include "data/design/enemies/EnemyResources.h"

namespace engine {
class Animator;
class ParticleSystem;
} // namespace engine

namespace foundation {
class PoolableObject;
}

namespace battle {

class BaseAnimatorController;
class CharacterShaderID;
class EnemySkinManager;
class EnemyState;
class EnemyStateMachine;
class EnemyVfxController;
class Health;
class HealthBarUI;
class Hitbox;
class Hurtbox;

/// An ordinary, pooled enemy. Its state machine walks it along its path and stops it to attack what blocks the way;
/// the kinds fill in how they attack. Its death pays through the `EnemyManager`.
class BaseEnemy : public Component, public IKillable, public IStunnable, public IStatProvider, public IKnockBackable {
public:
    static constexpr int kNoCharacterId = -1;

    /// Lets pooled enemies build the skins of these levels ahead of need.
    static void RegisterExpectedLevels(data::EnemyType type, const std::vector<int>& levels);

    /// Starts a life on path `path` (1 or 2). It keeps its own copy of the data.
    virtual void Spawn(Vec3 position, const EnemyData& data, int enemyLevel, int path, bool epic, int id);
    /// Enters the Spawn state.
    virtual void Init(const EnemyData& data);

    void TakeDamage(const DamageDto& hit) override;
    void ApplyVisualEffect(EnemyVfxType type, float duration) override;
    void Die() override;
    bool IsDead() const final { return isDead; }
    Ref<Transform> GetTransform() const final { return Component::GetTransform(); }
    ClassType GetClassType() const final { return classType; }
    Ref<BaseMover> GetActiveMover() const final { return mover; }
    void SetClassType(ClassType value) override { classType = value; }
    StatData GetStatOfType(StatTypes type) const override;
    /// A stunned enemy ignores it, damage and all.
    void Stun(float duration, float stunDamage) override { Stun(duration, stunDamage, {}); }
    void Stun(float duration, float stunDamage, const DamageSourceInfo& source);
    void KnockBack(Vec3 position, float duration, float pushForce) override;
    /// It deals no hit and fires no shot for that long.
    void Sleep(float duration);

    /// Dies without shrinking, and pays its rewards a moment later.
    void InstantDie();
    /// Leaves the field at once, without rewards.
    void InstantDieForReal();
    void StartTaunting();
    void StopTaunting();

    // What the states call.
    bool DetectObstacle();
    virtual void MovementAction() {}
    virtual void AttackActionStart() {}
    virtual void AttackAction() {}
    virtual void AttackActionFinished() {}
    /// The attack animation has reached its hit.
    virtual void OnAttackClipHit() { Strike(); }
    /// The moment of the hit. A sleeping or dead enemy lets it pass.
    void Strike();

    bool IsStunned() const { return MovingType() == battle::MovingType::Stunned; }
    bool IsSlowed() const { return MovingType() == battle::MovingType::Slowed; }
    bool IsAsleep() const { return Time::Now() < sleepEnd; }
    bool IsEpic() const { return isEpic; }
    float CurrentHealth() const;
    void SetCurrentHealth(float value);
    float MaxHealth() const;
    int SpawnPoint() const { return spawnPoint; }
    int Level() const { return level; }
    /// Its kill experience: 0 after `Spawn`.
    float XP() const { return xpPerEnemy; }
    void AssignXp(float xp) { xpPerEnemy = xp; }
    /// The boss as whom its death counts, if any: none after `Spawn`.
    BossType StandsFor() const { return standsFor; }
    void StandInFor(BossType boss) { standsFor = boss; }
    /// Seconds between attacks.
    float FireRate() const { return fireRate; }
    void OverrideFireRate(float seconds) { fireRate = seconds; }
    void OverrideAttackSpeed(float attackSpeed);
    /// Only an enemy that flashes takes an id, and only once.
    bool NeedsCharacterId() const { return characterIdShader && characterId == kNoCharacterId; }
    int GetCharacterId() const { return characterId; }

    const EnemyData& Data() const { return enemyData; }
    data::EnemyType EnemyType() const { return enemyType; }
    battle::MovingType MovingType() const { return mover->MovingType(); }
    TargetType GetTargetType() const { return mover->TargetType(); }
    Ref<BaseMover> Mover() const { return mover; }
    void SetMover(Ref<BaseMover> value) { mover = value; }
    Ref<Hurtbox> GetHurtBox() const { return hurtBox; }
    Ref<battle::Hitbox> Hitbox() const { return hitbox; }
    Ref<foundation::PoolableObject> PoolableObject() const { return pool; }
    Ref<EnemyStateMachine> FSM() const { return fsm; }
    Ref<EnemyVfxController> VfxController() const { return vfxController; }
    Ref<EnemySkinManager> SkinManager() const { return skinManager; }
    Ref<BaseAnimatorController> AnimatorController() const { return animatorController; }
    Ref<engine::Animator> Animator() const { return animator; }
    void SetAnimator(Ref<engine::Animator> value);
    /// What blocks it; empty when nothing does.
    Ref<Transform> Target() const { return target.Lock(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    BaseEnemy() = default;
    /// What a hit does; by default a blow with the hitbox.
    virtual void OnAttackEvent();
    /// Counts a kind's own timer down, and restarts it with the fire rate when an attack is due.
    bool IsAttackDue(float& fireTimer) const;
    virtual std::unique_ptr<EnemyState> MakeAttackState();
    virtual void OnSkinApplied(Ref<SceneObject> /*skin*/, Ref<engine::Animator> /*skinAnimator*/) {}
    virtual void AssignStats(const StatData& stat);
    void FaceAttackTarget(bool instant);

    data::EnemyType enemyType = data::EnemyType::None;
    Ref<Health> health;
    Ref<BaseMover> mover;
    Ref<Hurtbox> hurtBox;
    Ref<battle::Hitbox> hitbox;
    bool usesAnimator = true;
    float damage = 0;

private:
    static constexpr size_t kEffectKinds = 5;

    void SetPositionAndPath(Vec3 position, int path);
    void StatAssignment(const EnemyData& data);
    void ArmBoxes();
    Vec3 RangeOrigin() const;
    void TakeNearestTarget();
    Task<> ShrinkAway();
    Task<> LeaveAfterBlast();
    void BeginDying();
    void Leave(bool removeOnly);

    // BaseEnemyLooks.cpp
    void DressForLevel(int id);
    void PreloadSkins();
    void HandleSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> skinAnimator);
    Ref<engine::Animator> FindAnimatorFallback(bool warn) const;
    void ResetLooks();
    void ClearEffects();
    void DaamgeFeedbackVisuals(const DamageDto& hit);
    void PlayDeathParticle();

    Ref<EnemyStateMachine> fsm;
    OptionalRef<BaseAnimatorController> animatorController;
    OptionalRef<EnemySkinManager> skinManager;
    Ref<EnemyVfxController> vfxController;
    Ref<foundation::PoolableObject> pool;
    Ref<ParticleSystem> hitParticle;
    Ref<HealthBarUI> healthBarUI;
    /// Inactive in the template; it plays when it is shown.
    OptionalRef<SceneObject> deathParticle;
    Ref<SceneObject> epicImage;
    OptionalRef<CharacterShaderID> characterIdShader;
    /// Degrees a second.
    float attackTurnSpeed = 720;
    FIELDS(enemyType, fsm, health, animatorController, usesAnimator, skinManager, vfxController, pool, mover, hurtBox,
           hitbox, hitParticle, healthBarUI, deathParticle, epicImage, characterIdShader, attackTurnSpeed)

    EnemyData enemyData;
    ClassType classType = ClassType::None;
    Ref<engine::Animator> animator;
    float movementSpeed = 1;
    float fireRate = 0;
    float xpPerEnemy = 0;
    int level = 0;
    int spawnPoint = 0;
    int characterId = kNoCharacterId;
    ActiveRef<Transform> target;
    bool isDead = false;
    bool isEpic = false;
    BossType standsFor = BossType::None;
    double sleepEnd = 0;
    /// The pending hide of each timed effect.
    std::array<TaskHandle, kEffectKinds> vfxTokens;
    LooseEffect deathPuff;
};

} // namespace battle
