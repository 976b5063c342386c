#pragma once

#include "battle/ui/screen/GameUIState.h"

namespace battle {

class GameUI;

/// Keeps the battle screen's mode, and arranges the hand and the side bar whenever one is entered.
class UIStateMachineController {
public:
    explicit UIStateMachineController(Ref<GameUI> gameUI) : gameUI(gameUI) {}

    GameUIState CurrentState() const { return stateUI; }
    /// Entering the current mode arranges it again. `None` cannot be entered.
    void EnterState(GameUIState state);

private:
    Ref<GameUI> gameUI;
    GameUIState stateUI = GameUIState::None;
};

} // namespace battle
