#pragma once

#include "battle/flow/GameUIState.h"

namespace battle {

class GameUI;
class UIStateMachineController;

/// One mode of the battle screen. Entering it arranges the hand and the side bar.
class UIBaseState {
public:
    explicit UIBaseState(UIStateMachineController& controller) : StateMachineController(controller) {}
    virtual ~UIBaseState() = default;

    virtual GameUIState State() const { return GameUIState::None; }
    virtual void EnterState() {}
    virtual void ExitState() {}

protected:
    Ref<battle::GameUI> GameUI() const;

private:
    UIStateMachineController& StateMachineController;
};

} // namespace battle
