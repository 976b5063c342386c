#include "battle/enemies/units/states/EnemyStateMachine.h"

namespace battle {

REGISTER_COMPONENT(EnemyStateMachine)

void EnemyStateMachine::Init(StateList list) {
    currentState = nullptr;
    states = std::move(list);
    for (const auto& state : states)
        state->OnInit();
}

void EnemyStateMachine::Init(StateList list, EnemyStateType starter) {
    Init(std::move(list));
    ChangeState(starter);
}

void EnemyStateMachine::ChangeState(EnemyStateType type) {
    const auto next = std::ranges::find(states, type, &State::Type);
    if (next == states.end()) return;
    if (currentState) currentState->OnExitState();
    currentState = next->get();
    currentState->OnEnterState();
}

void EnemyStateMachine::OnFrame() {
    if (currentState) currentState->OnStateUpdate();
}

void EnemyStateMachine::OnFixedStep() {
    if (currentState) currentState->OnStateFixedUpdate();
}

} // namespace battle
