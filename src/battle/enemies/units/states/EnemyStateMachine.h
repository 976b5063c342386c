#pragma once

#include "battle/enemies/units/states/StateMachine.h"
#include "foundation/Prelude.h"

namespace battle {

class BaseEnemy;
class BaseMover;

ENUM(EnemyStateType, None = 0, Spawn = 1, Walk = 2, Attack = 3, Dead = 4, Taunt = 5, Stun = 6)

/// Runs the current state of one enemy. Its states are built once and serve every life.
class EnemyStateMachine : public Component, public IStateMachine<BaseEnemy, EnemyStateType> {
public:
    void Init(StateList list) override;
    void Init(StateList list, EnemyStateType starter);
    /// A type without a state is passed over.
    void ChangeState(EnemyStateType type) override;
    EnemyStateType CurrentType() const { return currentState ? currentState->Type() : EnemyStateType::None; }

    void OnFrame() override;
    void OnFixedStep() override;
    void PrefetchFixedStep() const override;
    void OnCreated() override;

private:
    StateList states;
    State* currentState = nullptr;
    Ref<BaseMover> mover;
};

} // namespace battle
