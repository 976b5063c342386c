#include "battle/ui/screen/modes/UIStateMachineController.h"

#include "battle/ui/screen/modes/UIStates.h"

namespace battle {

template <class State>
void UIStateMachineController::AddState() {
    auto state = std::make_unique<State>(*this);
    const GameUIState mode = state->State();
    _states.emplace(mode, std::move(state));
}

UIStateMachineController::UIStateMachineController(Ref<battle::GameUI> gameUI) : gameUI(gameUI) {
    AddState<UIGamePlayState>();
    AddState<UIBoosterCardsSate>();
    AddState<UISelectDeckCardByBoosterState>();
    AddState<UIItemControllerState>();
    AddState<UIItemControllerWithFlagState>();
    AddState<UIPlacementSwapState>();
    AddState<UIPlacementState>();
    AddState<UIRotatablePlacementState>();
    AddState<UISelectAbilityState>();
    AddState<UISelectCardState>();
    AddState<UIItemControllerWithRotationState>();
}

UIBaseState* UIStateMachineController::CurrentState() const {
    const auto found = _states.find(stateUI);
    return found == _states.end() ? nullptr : found->second.get();
}

void UIStateMachineController::EnterState(GameUIState state) {
    if (!_states.contains(state)) return;
    if (UIBaseState* previous = CurrentState()) previous->ExitState();
    stateUI = state;
    CurrentState()->EnterState();
}

} // namespace battle
