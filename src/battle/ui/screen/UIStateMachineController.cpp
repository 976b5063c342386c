#include "battle/ui/screen/UIStateMachineController.h"

#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/screen/GameUI.h"
#include "battle/ui/screen/SideUI.h"

namespace battle {

void UIStateMachineController::EnterState(GameUIState state) {
    using enum GameUIState;
    if (state == None) return;
    stateUI = state;

    if (state == SelectCardState) gameUI->GetDeckUI()->Show();
    if (state == RotatablePlacementState || state == PlacementState || state == PlacementSwap)
        gameUI->GetDeckUI()->Hide();

    SideUI& side = *gameUI->GetSideUI();
    switch (state) {
    case GamePlayState:
        return side.Switch_GamePlayState();
    case SelectCardState:
        return side.Switch_SelectCardState();
    case RotatablePlacementState:
        return side.Switch_RotatablePlacementState();
    case PlacementState:
        return side.Switch_PlacementState();
    case PlacementSwap:
        return side.Switch_PlacementSwap();
    case BoosterCardsSate:
        return side.Switch_BoosterCardsSate();
    case SelectDeckCardByBoosterState:
        return side.Switch_SelectDeckCardByBoosterState();
    case ItemController:
        return side.Switch_ItemController();
    case ItemControllerWithFlag:
        return side.Switch_ItemControllerWithFlag();
    case ItemControllerWithRotation:
        return side.Switch_ItemControllerWithRotation();
    case SelectAbility:
    case None:
        return;
    }
}

} // namespace battle
