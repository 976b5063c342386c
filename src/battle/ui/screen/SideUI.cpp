#include "battle/ui/screen/SideUI.h"

#include "battle/GameUI.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/powers/BoosterUI.h"
#include "battle/ui/screen/ConfirmPlacementUI.h"
#include "battle/ui/screen/ItemControllerUI.h"

namespace battle {

REGISTER_COMPONENT(SideUI)

void SideUI::InitView() {
    abilityUI->InitView();
    confirmPlacementUI->InitView();
    boosterUI->InitView();
    itemControllerUI->InitView();
}

void SideUI::InitAbility(const std::vector<Ref<BaseAbility>>& abilities) {
    abilityUI->UpdateView(abilities);
}

void SideUI::InitBooster(const std::vector<BoosterType>& boosters, const std::vector<Sprite>&) {
    boosterUI->UpdateView(boosters);
}

void SideUI::Switch_GamePlayState() {
    abilityUI->Show();
    boosterUI->Show();
    boosterUI->ShowBoosterButton();
    HideItemButtons();
}

void SideUI::Switch_SelectCardState() {
    abilityUI->Show();
    boosterUI->Hide();
    boosterUI->ShowBoosterButton();
    HideItemButtons();
}

void SideUI::Switch_RotatablePlacementState() {
    ShowConfirmButtons(true);
}

void SideUI::Switch_PlacementState() {
    GameUI::Instance()->HideTurretInfoPanel();
    ShowConfirmButtons(false);
}

void SideUI::Switch_PlacementSwap() {
    ShowConfirmButtons(false);
}

void SideUI::Switch_BoosterCardsSate() {
    Switch_SelectDeckCardByBoosterState();
    boosterUI->HideBoosterButton();
}

void SideUI::Switch_SelectDeckCardByBoosterState() {
    abilityUI->Hide();
    boosterUI->Show();
    HideItemButtons();
}

void SideUI::Switch_ItemController() {
    ShowItemController(false, false);
}

void SideUI::Switch_ItemControllerWithFlag() {
    ShowItemController(true, false);
}

void SideUI::Switch_ItemControllerWithRotation() {
    ShowItemController(false, true);
}

void SideUI::HidePowers() {
    abilityUI->Hide();
    boosterUI->Hide();
    boosterUI->HideBoosterButton();
}

void SideUI::HideItemButtons() {
    confirmPlacementUI->Hide();
    itemControllerUI->Hide();
}

void SideUI::ShowConfirmButtons(bool rotatable) {
    HidePowers();
    confirmPlacementUI->Show(rotatable);
    itemControllerUI->Hide();
}

void SideUI::ShowItemController(bool hasFlag, bool hasRotation) {
    HidePowers();
    confirmPlacementUI->Hide();
    itemControllerUI->Show(hasFlag, hasRotation);
}

void SideUI::HideAbilityUi() {
    abilityUI->Hide();
}

void SideUI::ShowAbilityUi() {
    abilityUI->Show();
}

void SideUI::UpdateSelectedAbility(AbilityType type) {
    abilityUI->UpdateAbilityOnSelect(type);
}

void SideUI::ActiveAbility(AbilityType type) {
    abilityUI->ActiveAbility(type);
}

void SideUI::ResetAbilityButtons() {
    abilityUI->ResetAbilityButtons();
}

void SideUI::SetCancelButtonIntractive(bool state) {
    confirmPlacementUI->SetCancelButtonIntractive(state);
}

void SideUI::SetButtonIntractable(bool state) {
    confirmPlacementUI->SetButtonIntractable(state);
}

void SideUI::SetOkButtonState(bool visible) {
    confirmPlacementUI->SetOkButton(visible);
}

void SideUI::SetTutorialUIPulse(TutorialUIPulseTarget target) {
    confirmPlacementUI->SetTutorialUIPulse(target);
}

void SideUI::ShowConfirmButton(bool show, bool cancelIntractable) {
    if (show) {
        confirmPlacementUI->ShowForTutorial(false, cancelIntractable);
    } else {
        confirmPlacementUI->Hide();
    }
}

} // namespace battle
