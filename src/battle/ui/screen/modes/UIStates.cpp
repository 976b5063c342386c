#include "battle/ui/screen/modes/UIStates.h"

#include "battle/GameUI.h"
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/screen/SideUI.h"

namespace battle {

void UIGamePlayState::EnterState() {
    GameUI()->GetSideUI()->Switch_GamePlayState();
}

void UIBoosterCardsSate::EnterState() {
    GameUI()->GetSideUI()->Switch_BoosterCardsSate();
}

void UISelectDeckCardByBoosterState::EnterState() {
    GameUI()->GetSideUI()->Switch_SelectDeckCardByBoosterState();
}

void UIItemControllerState::EnterState() {
    GameUI()->GetSideUI()->Switch_ItemController();
}

void UIItemControllerWithFlagState::EnterState() {
    GameUI()->GetSideUI()->Switch_ItemControllerWithFlag();
}

void UIPlacementSwapState::EnterState() {
    GameUI()->GetDeckUI()->Hide();
    GameUI()->GetSideUI()->Switch_PlacementSwap();
}

void UIPlacementState::EnterState() {
    GameUI()->GetDeckUI()->Hide();
    GameUI()->GetSideUI()->Switch_PlacementState();
}

void UIRotatablePlacementState::EnterState() {
    GameUI()->GetDeckUI()->Hide();
    GameUI()->GetSideUI()->Switch_RotatablePlacementState();
}

void UISelectCardState::EnterState() {
    GameUI()->GetDeckUI()->Show();
    GameUI()->GetSideUI()->Switch_SelectCardState();
}

void UIItemControllerWithRotationState::EnterState() {
    GameUI()->GetSideUI()->Switch_ItemControllerWithRotation();
}

} // namespace battle
