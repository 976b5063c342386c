#include "battle/ui/screen/modes/UIBaseState.h"

#include "battle/ui/screen/modes/UIStateMachineController.h"

namespace battle {

Ref<GameUI> UIBaseState::GameUI() const {
    return StateMachineController.GameUI();
}

} // namespace battle
