#include "battle/ui/screen/ConfirmPlacementUI.h"

#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/ui/screen/FirstOffer.h"
#include "data/records/RunningBattle.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"

namespace battle {

using data::EClipType;

REGISTER_COMPONENT(ConfirmPlacementUI)

void ConfirmPlacementUI::InitView() {
    for (const Ref<Button>& button : {cancelButton, okButton, rotateButton})
        button->onClick.Unsubscribe(this);
    cancelButton->onClick.Subscribe(this, &ConfirmPlacementUI::OnCancelClicked);
    okButton->onClick.Subscribe(this, &ConfirmPlacementUI::OnOkClicked);
    rotateButton->onClick.Subscribe(this, &ConfirmPlacementUI::OnRotateClicked);
    SetTutorialUIPulse(TutorialUIPulseTarget::None);
}

void ConfirmPlacementUI::OnFrame() {
    if (okButton->IsInteractable()) okLook->SetGrey(GameManager::Instance()->CanConfirm() ? 0 : 1);
}

void ConfirmPlacementUI::Show(bool rotatable) {
    SetButtonIntractable(true);
    SetActive(true);
    rotateParent->SetActive(rotatable);
}

void ConfirmPlacementUI::ShowForTutorial(bool rotatable, bool cancelIntractable) {
    Show(rotatable);
    SetCancelButtonIntractive(cancelIntractable);
}

void ConfirmPlacementUI::Hide() {
    SetTutorialUIPulse(TutorialUIPulseTarget::None);
    SetActive(false);
}

void ConfirmPlacementUI::SetButtonIntractable(bool state) {
    for (const Ref<Button>& button : {cancelButton, okButton, rotateButton})
        button->SetInteractable(state);
}

void ConfirmPlacementUI::SetOkButton(bool active) {
    okButtonParent->SetActive(active);
}

void ConfirmPlacementUI::SetCancelButtonIntractive(bool state) {
    cancelButton->SetInteractable(state);
}

void ConfirmPlacementUI::SetTutorialUIPulse(TutorialUIPulseTarget target) {
    if (!IsTutorialBattle()) target = TutorialUIPulseTarget::None;
    if (confirmUIPulseParticle) confirmUIPulseParticle->SetActive(target == TutorialUIPulseTarget::Confirm);
    if (rotateUIPulseParticle) rotateUIPulseParticle->SetActive(target == TutorialUIPulseTarget::Rotate);
}

void ConfirmPlacementUI::OnOkClicked() {
    SetTutorialUIPulse(TutorialUIPulseTarget::None);
    SetButtonIntractable(false);
    LogFirstOfferEvent("InGame_Event_SuggestCard_Accept");
    // A routine, so that it ends when the next card offer hides these buttons.
    StartRoutine(GameUI::Instance()->PlaceItem());
    app::PlaySfx(EClipType::BottonPositive);
}

void ConfirmPlacementUI::OnCancelClicked() {
    SetTutorialUIPulse(TutorialUIPulseTarget::None);
    SetButtonIntractable(false);
    app::PlaySfx(EClipType::Error);
    LogFirstOfferEvent("InGame_Event_SuggestCard_Reject");
    GameUI::Instance()->HideCannotPlacePanel();
    GameManager::Instance()->CancelDeckItem();
    GameManager::Instance()->ShowWholeBoard();
}

void ConfirmPlacementUI::OnRotateClicked() {
    SetTutorialUIPulse(TutorialUIPulseTarget::None);
    app::PlaySfx(EClipType::StandardBtn);
    GameManager::Instance()->AnimatedRotatePlace();
}

} // namespace battle
