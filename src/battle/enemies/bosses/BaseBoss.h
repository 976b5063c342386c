#pragma once

#include "battle/damage/IKillable.h"
#include "battle/damage/IStatProvider.h"
#include "battle/enemies/animation/BaseAnimatorController.h"
#include "battle/enemies/movement/BaseMover.h"
#include "data/design/enemies/BossResources.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"

namespace engine {
class Animator;
class Collider;
class MeshRenderer;
class ParticleSystem;
} // namespace engine

namespace battle {

class Health;
class Hitbox;
class Hurtbox;

/// A boss. It has no state machine and no pool: each frame it walks, or strikes what blocks it and waits out its
/// attack. The kinds change how that looks, or add a special attack.
class BaseBoss : public Component, public IKillable, public IStatProvider {
public:
    /// The number on its bar that stands for the boss mark.
    static constexpr int BossHealthBarDigitSlot = 100;

    /// `path` is 1 or 2. Without a level row it has only its design stats.
    virtual void Spawn(const BossData& data, const BossLevelData* levelRow, int path, int bossLevel);
    virtual void Init(const BossData& data, int path, const BossLevelData* levelRow);
    void SetLevel(int value);

    void TakeDamage(const DamageDto& hit) override;
    void Die() override;
    bool IsDead() const final { return isDie; }
    bool IsBoss() const final { return true; }
    Ref<Transform> GetTransform() const final { return Component::GetTransform(); }
    ClassType GetClassType() const final { return classType; }
    Ref<BaseMover> GetActiveMover() const final { return mover; }
    void SetClassType(ClassType value) override { classType = value; }
    StatData GetStatOfType(StatTypes type) const override;

    /// Both mark it dead and take it off the registry with no show; the object stays. Only the first pays as a kill.
    void InstantDie() { LeaveAtOnce(false); }
    void RemoveSilently() { LeaveAtOnce(true); }

    void AssignStats(const StatData& stat);
    /// Gives the hitbox the present damage, reach and attack rate.
    void ArmHitbox();
    float GetDamage() const { return Damage; }
    /// The hitbox keeps its damage until `ArmHitbox`.
    void SetDamage(float value) { Damage = value; }
    void AssignXp(float xp) { xpPerBoss = xp; }
    void SetBasicHealthForTutorial();
    void SetSecondaryHealthForTutorial();

    const BossData& Data() const { return bossData; }
    data::BossType BossType() const { return bossType; }
    int SpawnPoint() const { return spawnPoint; }
    int Level() const { return level; }
    float XP() const { return xpPerBoss; }
    float CurrentHealth() const;
    float MaxHealth() const;
    Ref<BaseMover> Mover() const { return mover; }
    Ref<Hurtbox> HurtBox() const { return hurtBox; }
    Ref<IKillable> CurrentTarget() const;
    bool CanUseAnimator() const { return usesAnimator && animatorController; }
    bool IsFire() const { return isFire; }

    void OnFrame() override;

protected:
    BaseBoss() = default;
    /// Runs at each of the hitbox's attacks, before the damage.
    virtual void ShowAttack();
    virtual void MoveForward();
    virtual void OnDetectTarget();
    virtual void DoLogic();

    bool DetectObstacle();
    void LookAtTarget();
    void TileAttack();
    void PlayMuzzle();
    virtual void PlayStance(AnimationType stance);
    /// Plays one pass in that time, whatever pace the walk had, and waits it out.
    void PlayAction(AnimationType action, float seconds, std::function<void()> onHit = {});
    /// Shows a special attack's charge as the bar's second fill.
    void ShowCharge(int count, int needed);

    Ref<BaseMover> mover;
    Ref<Hitbox> hitbox;
    OptionalRef<ParticleSystem> muzzle;
    OptionalRef<BaseAnimatorController> animatorController;
    /// While above 0 the boss only turns towards its target.
    float AttackTimer = 0;
    float Damage = 0;
    float FireRate = 0;

private:
    void StatAssignment(const BossData& data, const BossLevelData* levelRow);
    void TryTileAttack();
    Vec3 RangeOrigin() const;
    void ShowDamageFeedback(const DamageDto& hit);
    void StopFighting();
    void LeaveAtOnce(bool removeOnly);
    void SetDissolveAmount(float amount);
    void PlayDissolveEffect();

    data::BossType bossType = data::BossType::None;
    Ref<Hurtbox> hurtBox;
    Ref<Health> health;
    Ref<Collider> bossCollider;
    OptionalRef<SceneObject> deadVfx;
    OptionalRef<Animator> animator;
    bool isFire = false;
    bool usesAnimator = true;
    /// Every model under the boss, when it names none.
    std::vector<Ref<MeshRenderer>> dissolveRenderers;
    float dissolveDelay = 0.3f;
    float dissolveDuration = 1.5f;
    Ease dissolveEase = Ease::OutCubic;
    float xpPerBoss = 0;
    FIELDS(bossType, mover, hurtBox, deadVfx, bossCollider, health, hitbox, muzzle, animatorController, animator,
           isFire, usesAnimator, dissolveRenderers, dissolveDelay, dissolveDuration, dissolveEase, xpPerBoss)

    BossData bossData;
    ClassType classType = ClassType::None;
    int level = 0;
    int spawnPoint = 0;
    bool isDie = false;
    float dissolveAmount = 0;
    Tween dissolveTween;
};

} // namespace battle
