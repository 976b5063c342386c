#pragma once

#include "battle/ui/screen/modes/UIBaseState.h"

#include <map>

namespace battle {

/// Keeps the battle screen's modes, and knows the current one.
class UIStateMachineController {
public:
    explicit UIStateMachineController(Ref<battle::GameUI> gameUI);
    /// Its states refer to it, so it stays where it was made.
    UIStateMachineController(UIStateMachineController&&) = delete;

    Ref<battle::GameUI> GameUI() const { return gameUI; }
    /// Null until the first mode is entered.
    UIBaseState* CurrentState() const;
    /// Entering the current mode leaves it and enters it again. `None` cannot be entered.
    void EnterState(GameUIState state);

private:
    template <class State>
    void AddState();

    GameUIState stateUI = GameUIState::None;
    std::map<GameUIState, std::unique_ptr<UIBaseState>> _states;
    Ref<battle::GameUI> gameUI;
};

} // namespace battle
