#include "battle/flow/input/BoardInput.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/cards/TowerSwap.h"
#include "battle/flow/input/DragManager.h"
#include "battle/turrets/items/ExtraRange.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "foundation/input/InputManager.h"

namespace battle {

namespace {

template <class T>
Ref<T> Touched() {
    const Ref<SceneObject> object = InputManager::Instance()->GetRaycastObject();
    return object ? object->GetComponent<T>() : nullptr;
}

/// A tower that is crumbling away no longer answers.
Ref<BaseTurret> TouchedTurret() {
    const Ref<BaseTurret> turret = Touched<BaseTurret>();
    return std::ranges::count(TurretManager::Instance()->Turrets(), turret) > 0 ? turret : nullptr;
}

GameUIState ControlsFor(TurretType type) {
    switch (type) {
    case TurretType::Garrison:
    case TurretType::DroneLauncher:
        return GameUIState::ItemControllerWithFlag;
    case TurretType::WindBlower:
    case TurretType::Support:
    case TurretType::Boomerang:
        return GameUIState::ItemControllerWithRotation;
    default:
        return GameUIState::ItemController;
    }
}

} // namespace

REGISTER_COMPONENT(BoardInput)

void BoardInput::ChangeUIState(GameUIState mode) {
    game->isInMoveState = false;
    RemoveInputListeners();
    GameUI::Instance()->EnterState(mode);

    switch (mode) {
    case GameUIState::GamePlayState:
    case GameUIState::SelectCardState:
    case GameUIState::ItemController:
    case GameUIState::ItemControllerWithFlag:
    case GameUIState::ItemControllerWithRotation:
        return InputState_Play();
    case GameUIState::RotatablePlacementState:
    case GameUIState::PlacementState:
    case GameUIState::PlacementSwap:
        return InputState_Edit();
    default:
        return;
    }
}

void BoardInput::InputState_Play() {
    RemoveInputListeners();
    InputManager::OnClicked().Subscribe(this, &BoardInput::HandlePlayClick);
}

void BoardInput::InputState_Edit() {
    RemoveInputListeners();
    game->DragManager().InputState_Edit();
}

void BoardInput::InputState_Swap() {
    RemoveInputListeners();
    InputManager::OnClickDown().Subscribe(this, &BoardInput::HandleSwapClick);
}

void BoardInput::InputState_Move() {
    RemoveInputListeners();
    InputManager::OnClickDown().Subscribe(this, &BoardInput::HandleMoveClick);
}

void BoardInput::RemoveInputListeners() {
    InputManager::OnClicked().Unsubscribe(this);
    InputManager::OnClickDown().Unsubscribe(this);
    game->DragManager().RemoveInputListeners();
}

void BoardInput::HandlePlayClick() {
    if (game->IsTutorial() || game->IsChapterEnd()) return;
    if (HasSelectedDeckItem()) return DeselectDeckItem();
    if (const Ref<BaseTurret> turret = TouchedTurret()) return SelectTurret(turret);
    const Ref<ExtraRange> range = Touched<ExtraRange>();
    if (range && !range->UnderTurret()) SelectExtraRange(range);
}

void BoardInput::HandleSwapClick() {
    if (const Ref<BaseTurret> turret = TouchedTurret()) swap->Choose(turret);
}

void BoardInput::HandleMoveClick() {
    const Ref<BaseTurret> turret = TouchedTurret();
    if (!turret) return;
    game->MoveDeckItem(turret);
    game->DragManager().TakeUp();
}

void BoardInput::SelectTurret(Ref<BaseTurret> turret) {
    selectedTurret = turret;
    // The battle runs on, and a boss may destroy the tower under its open controls.
    turret->Removing.Subscribe(this, &BoardInput::DeselectDeckItem);
    HoldForInspection(turret);
    turret->ActiveRangeRadius(true, turret->Radius());
    turret->ShowTurretInfo();
    game->FocusOnSelectedDeckItem(turret, GameplayCameraCompositionEvent::SelectedTurret);
    ChangeUIState(ControlsFor(turret->TurretType()));
}

void BoardInput::SelectExtraRange(Ref<ExtraRange> range) {
    selectedExtraRange = range;
    HoldForInspection(range);
    game->FocusOnSelectedDeckItem(range, GameplayCameraCompositionEvent::SelectedExtraRange);
    ChangeUIState(GameUIState::ItemController);
}

void BoardInput::HoldForInspection(Ref<DeckItem> item) {
    game->SetDeckItem(item);
    GameUI::Instance()->SetTurretInfoPosition(item->Position());
    GameUI::Instance()->SetConfirmDeletePosition(item->Position());
}

void BoardInput::DeselectDeckItem() {
    if (selectedTurret) {
        selectedTurret->Removing.Unsubscribe(this);
        selectedTurret->ActiveRangeRadius(false, 0);
        selectedTurret->ActiveExtraRangeRadius(false, 0);
    }
    const Ref<IPlaclable> held = game->DeckItem();
    if (held && (held == selectedTurret || held == selectedExtraRange)) game->SetDeckItem({});
    selectedTurret = {};
    selectedExtraRange = {};

    const Ref<GameUI> ui = GameUI::Instance();
    ui->HideTurretInfoPanel();
    ui->HideConfirmDeletePanel();
    ui->HideCannotPlacePanel();

    // A card or the flag that was taken up meanwhile keeps its controls.
    const GameState state = game->GameState();
    if (IsPlacing(state)) return;
    ChangeUIState(state == GameState::SuggestCard ? GameUIState::SelectCardState : GameUIState::GamePlayState);
}

} // namespace battle
