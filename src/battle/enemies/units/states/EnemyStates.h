#pragma once

#include "battle/enemies/units/states/EnemyStateMachine.h"
#include "data/design/enemies/EnemyConfig.h"

namespace battle {

class BaseAnimatorController;
class BaseMover;

/// The base of the six things that an enemy can be doing.
class EnemyState : public IState<BaseEnemy, EnemyStateType> {
public:
    EnemyState(Ref<BaseEnemy> enemy, EnemyStateType type) : context(enemy), type(type) {}
    BaseEnemy& Context() const final { return *context; }
    EnemyStateType Type() const final { return type; }

protected:
    void ChangeState(EnemyStateType next) const;
    /// Changes to Dead or Stun when the enemy is so, and tells whether it did.
    bool LeaveIfDeadOrStunned() const;
    Ref<BaseAnimatorController> Animation() const;

private:
    Ref<BaseEnemy> context;
    EnemyStateType type;
};

class EnemySpawnState : public EnemyState {
public:
    explicit EnemySpawnState(Ref<BaseEnemy> enemy) : EnemyState(enemy, EnemyStateType::Spawn) {}
    void OnEnterState() override;
};

/// A slowed enemy looks for no obstacle, and so walks past what would block it.
class EnemyWalkState : public EnemyState {
public:
    explicit EnemyWalkState(Ref<BaseEnemy> enemy) : EnemyState(enemy, EnemyStateType::Walk) {}
    void OnEnterState() override;
    void OnStateUpdate() override;
    void OnStateFixedUpdate() override;
    void OnExitState() override;

private:
    Ref<BaseMover> mover;
    std::optional<EnemyAnimationData> animationData;
};

/// The attack animation loops, and each pass strikes once.
class EnemyAttackState : public EnemyState {
public:
    explicit EnemyAttackState(Ref<BaseEnemy> enemy) : EnemyState(enemy, EnemyStateType::Attack) {}
    void OnEnterState() override;
    void OnStateUpdate() override;
    void OnExitState() override;
};

class EnemyDieState : public EnemyState {
public:
    explicit EnemyDieState(Ref<BaseEnemy> enemy) : EnemyState(enemy, EnemyStateType::Dead) {}
    void OnEnterState() override;
};

/// Plays on real time, since the battle stands still when the hall has fallen.
class EnemyTauntState : public EnemyState {
public:
    explicit EnemyTauntState(Ref<BaseEnemy> enemy) : EnemyState(enemy, EnemyStateType::Taunt) {}
    void OnEnterState() override;
    void OnExitState() override;

private:
    TaskHandle pendingTaunt;
};

class EnemyStunState : public EnemyState {
public:
    explicit EnemyStunState(Ref<BaseEnemy> enemy) : EnemyState(enemy, EnemyStateType::Stun) {}
    void OnEnterState() override;
    void OnStateUpdate() override;
    void OnExitState() override;
};

} // namespace battle
