/*
 * Passes the frame and fixed steps to one current state, and does nothing until a first state is
 * chosen. The machine owns the states; the current one is a plain pointer into that list.
 */
#include "battle/enemies/units/states/EnemyStateMachine.h"

#include "battle/enemies/movement/BaseMover.h"
#include "engine/core/Prefetch.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(EnemyStateMachine)

void EnemyStateMachine::Init(StateList list) {
    // Cleared first, because replacing the list destroys the old states. The old state gets no
    // exit call.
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
    // Looked up before the exit call, so an unknown type leaves the current state running. Asking
    // for the current type exits and enters it again.
    if (next == states.end()) return;
    if (currentState) currentState->OnExitState();
    currentState = next->get();
    currentState->OnEnterState();
}

void EnemyStateMachine::OnFrame() {
    if (currentState) currentState->OnStateUpdate();
}

void EnemyStateMachine::OnCreated() {
    mover = GetComponent<BaseMover>();
}

void EnemyStateMachine::PrefetchFixedStep() const {
    constexpr size_t kStateBytes = 128;
    Prefetch(currentState, kStateBytes);
    Prefetch(mover.Get());
    Prefetch(GetTransform().Get());
}

void EnemyStateMachine::OnFixedStep() {
    if (currentState) currentState->OnStateFixedUpdate();
}

} // namespace battle
