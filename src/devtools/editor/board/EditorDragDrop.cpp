/*
 * Lets a tile be picked up, carried and put down on the board. Carrying takes the tile out of
 * raycasts so that the drop can find what lies beneath it, and SetItemLocation puts it back in. A
 * drag passes from OnBeginDrag, which decides whether it counts, to OnEndDrag, which hands the
 * tile to the ground or slot below.
 */
#include "devtools/editor/board/EditorDragDrop.h"

#include "devtools/editor/board/GridGenerator.h"
#include "devtools/editor/board/GroundDroppable.h"
#include "devtools/editor/board/ItemSlot.h"
#include "devtools/editor/tools/ToolManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/pointer/PointerRouter.h"

namespace devtools {

namespace {
constexpr int kQuartersInTurn = 4;
constexpr float kQuarterDegrees = 90;
} // namespace

REGISTER_COMPONENT(EditorDragDrop)

Ref<EditorDragDrop> EditorDragDrop::At(Vec2 screenPoint) {
    // Yields null both when nothing is hit and when the object hit is no tile.
    const Ref<SceneObject> hit = PointerRouter::Raycast(screenPoint);
    return hit ? hit->GetComponent<EditorDragDrop>() : nullptr;
}

bool EditorDragDrop::IsDragKeyHeld() {
    return Input::IsLetterHeld('a');
}

void EditorDragDrop::Init(const EditorTileColor& color, Ref<ToolManager> tools) {
    kind = color.tileTypes;
    toolManager = tools;
    GetComponent<Image>()->SetSprite(color.image);
}

void EditorDragDrop::SetItemLocation(Vec2i cell) {
    itemLocation = cell;
    RectTransform::Of(this)->SetAnchoredPosition(GridGenerator::AnchoredPositionOf(cell));
    GetComponent<Image>()->SetRaycastTarget(true);
}

void EditorDragDrop::Turn(int quarters) {
    // The angle is set from the running total: 3 quarters and 2 more leave 1, which is 90 degrees.
    quarterTurns = (quarterTurns + quarters) % kQuartersInTurn;
    GetTransform()->SetLocalEulerAngles({0, 0, kQuarterDegrees * quarterTurns});
}

void EditorDragDrop::Carry(Vec2 screenPoint) {
    GetTransform()->SetPosition({screenPoint, 0});
    GetComponent<Image>()->SetRaycastTarget(false);
}

void EditorDragDrop::OnBeginDrag(PointerEvent& event) {
    const bool mayDrag = toolManager->CurrentToolType() == ToolTypes::DRAW || IsDragKeyHeld();
    // The press may have dropped another tile on this one.
    isDragged = mayDrag && At(event.pressPosition) == this;
}

void EditorDragDrop::OnDrag(PointerEvent& event) {
    if (isDragged) Carry(event.position);
}

void EditorDragDrop::OnEndDrag(PointerEvent& event) {
    // Clears the flag for the next drag, and ignores the end of one that OnBeginDrag refused.
    if (!std::exchange(isDragged, false)) return;
    for (const Ref<SceneObject>& hit : PointerRouter::RaycastAll(event.position)) {
        // The first hit that can take a tile ends the search.
        if (const auto ground = hit->GetComponent<GroundDroppable>()) return ground->DropItem(*this);
        if (const auto slot = hit->GetComponent<ItemSlot>()) return slot->DropItem(*this);
    }
    // Nothing took the tile, so it returns to the cell it came from; it must have one, or this
    // throws.
    SetItemLocation(itemLocation.value());
}

} // namespace devtools
