#include "battle/flow/input/DragManager.h"

#include "app/sound/SoundManager.h"
#include "battle/board/LevelManager.h"
#include "battle/ground/placing/IPlaclable.h"
#include "engine/input/Input.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "foundation/input/InputManager.h"

namespace battle {

namespace {

/// New land can touch the island from this far.
constexpr int kReachBeyondBoard = 2;

bool IsOnBoard(const Touch& touch) {
    return !InputManager::IsPointerOverUIElement(PointerRouter::RaycastAll(touch.position));
}

bool IsWithinReach(const IPlaclable& item, Vec3 point) {
    const int reach = item.GetDeckItemType() == DeckItemType::Turret ? 0 : kReachBeyondBoard;
    return LevelManager::Instance()->HasTileWithin(point, reach);
}

} // namespace

DragManager::DragManager(Service<ICameraService> camera, Service<IDragService> drag, Service<IDeckService> deck,
                         Service<ISelectionService> selection)
    : camera(std::move(camera)), drag(std::move(drag)), deck(std::move(deck)), selection(std::move(selection)) {}

void DragManager::InputState_Edit() {
    InputManager::OnClicked().Subscribe(this, &DragManager::HandleEditClickUp);
    InputManager::OnHold().Subscribe(this, &DragManager::HandleEditHold);
    InputManager::OnClickDown().Subscribe(this, &DragManager::HandleEditClickDown);
}

void DragManager::RemoveInputListeners() {
    InputManager::OnClicked().Unsubscribe(this);
    InputManager::OnHold().Unsubscribe(this);
    InputManager::OnClickDown().Unsubscribe(this);
}

void DragManager::UpdateDrag(Ref<IPlaclable> item) {
    if (!drag->IsDragHolds() || !item) return;
    const Vec3 point = GroundPoint();
    if (!ShouldStep(item, point)) return;
    camera->ChangeState(ECameraState::TurretDragging);
    StepTo(item, point);
}

void DragManager::TakeUp() {
    HandleEditClickDown();
    _startDrag = deck->DeckItem()->Position();
}

void DragManager::HandleEditClickDown() {
    const Ref<IPlaclable> item = deck->DeckItem();
    if (!item) return;
    SetDragging(item->IsSelecting());
    _diff = Vec3(0);
    _startDrag = GroundPoint();
    if (!drag->IsDraggingItem()) return;

    app::PlaySfx(EClipType::MoveTurret);
    _diff = _startDrag - item->Position();
}

void DragManager::HandleEditHold() {
    const Ref<IPlaclable> item = deck->DeckItem();
    if (!item || !drag->IsDraggingItem()) return;
    // A pinch that begins on the item zooms, and carries nothing until every finger has lifted. A finger on a control,
    // such as that for turning, is none.
    if (std::ranges::count_if(Input::Touches(), IsOnBoard) > 1) return SetDragging(false);
    const Vec3 point = GroundPoint();
    if (SqrDistance(point, _startDrag) > drag->JumpCenterThreshHold()) _diff = Vec3(0);
    if (ShouldStep(item, point - _diff)) StepTo(item, point - _diff);
}

void DragManager::HandleEditClickUp() {
    const Ref<IPlaclable> item = deck->DeckItem();
    if (!item || InputManager::Instance()->IsDragging()) return;
    // Not a tap: the board has scrolled under a finger that rests at the edge, and the item came along.
    if (drag->IsDraggingItem() && SqrDistance(GroundPoint(), _startDrag) > DRAG_THRESHHOLD) return;
    // A tap is meant for where the finger came down, however it slipped.
    // The second tap on a card that was tapped twice falls into the sky, and must not carry the item there.
    if (IsWithinReach(*item, _startDrag)) StepTo(item, _startDrag);
}

void DragManager::SetDragging(bool isDragging) {
    drag->SetIsDraggingItem(isDragging);
    if (camera->State() == ECameraState::Locked) return;
    camera->ChangeState(isDragging ? ECameraState::TurretDragging : ECameraState::Normal);
}

Vec3 DragManager::GroundPoint() const {
    return selection->DetectTilePosition().value_or(Vec3(0));
}

bool DragManager::ShouldStep(Ref<IPlaclable> item, Vec3 point) const {
    const Vec3 from = deck->HasCurrentDeckPos() ? deck->CurrentDeckPos() : item->Position();
    return SqrDistance(from, point) > DRAG_THRESHHOLD &&
           !Approximately(InputManager::RoundedInputPosition(point), item->Position());
}

void DragManager::StepTo(Ref<IPlaclable> item, Vec3 point) {
    const Vec3 target = InputManager::RoundedInputPosition(point);
    deck->SetCurrentDeckPos(target);
    app::PlaySfx(EClipType::MiniButton);
    item->DoMove(target, drag->MovementDuration(), drag->MovementEase());
}

} // namespace battle
