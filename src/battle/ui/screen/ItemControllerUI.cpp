#include "battle/ui/screen/ItemControllerUI.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/ground/placing/BaseMisc.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "engine/ui/controls/Button.h"

namespace battle {

REGISTER_COMPONENT(ItemControllerUI)

void ItemControllerUI::InitView() {
    for (const Ref<Button>& button : {flagButton, deleteButton, confirmButton, cancelButton, rotationButton})
        button->onClick.Unsubscribe(this);
    flagButton->onClick.Subscribe(this, &ItemControllerUI::OnFlagClick);
    deleteButton->onClick.Subscribe(this, &ItemControllerUI::OnDeleteClick);
    confirmButton->onClick.Subscribe(this, &ItemControllerUI::OnConfirmButtonClick);
    cancelButton->onClick.Subscribe(this, &ItemControllerUI::OnCancelButton);
    rotationButton->onClick.Subscribe(this, &ItemControllerUI::OnRotationClicked);
}

void ItemControllerUI::Show(bool hasFlag, bool hasRotation) {
    flagParent->SetActive(hasFlag);
    rotationParent->SetActive(hasRotation);
    SetAsking(false);
    SetActive(true);
}

void ItemControllerUI::SetAsking(bool asking) {
    deleteParent->SetActive(!asking);
    confirmParent->SetActive(asking);
    cancelParent->SetActive(asking);
}

void ItemControllerUI::OnFlagClick() {
    GameUI::Instance()->HideConfirmDeletePanel();
    GameManager::Instance()->SelectFlag();
    GameManager::Instance()->ChangeUIState(GameUIState::PlacementState);
}

void ItemControllerUI::OnRotationClicked() {
    GameManager::Instance()->AnimatedRotatePlace();
}

void ItemControllerUI::OnDeleteClick() {
    GameUI::Instance()->HideTurretInfoPanel();
    GameUI::Instance()->ShowConfirmDeletePanel();
    SetAsking(true);
}

void ItemControllerUI::OnConfirmButtonClick() {
    const Ref<GameManager> game = GameManager::Instance();
    const Ref<IPlaclable> selected = game->DeckItem();
    if (const auto tower = selected.As<BaseTurret>()) {
        game->DeselectDeckItem();
        TurretManager::Instance()->DestroyTurret(tower);
    } else if (const auto boardItem = selected.As<BaseMisc>()) {
        game->DeselectDeckItem();
        TurretManager::Instance()->DestroyMisc(boardItem);
    }
}

void ItemControllerUI::OnCancelButton() {
    Hide();
    GameManager::Instance()->DeselectDeckItem();
}

} // namespace battle
