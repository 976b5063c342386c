/*
 * Draws tiles of the chosen kind while the pointer is held, asking in each frame which cell lies
 * beneath it. Nothing is drawn until the palette has supplied a kind.
 */
#include "devtools/editor/tools/InstantDrawTool.h"

#include "devtools/editor/HoverItemManager.h"
#include "devtools/editor/board/EditorDragDrop.h"
#include "devtools/editor/board/GridGenerator.h"
#include "devtools/editor/board/ItemSlot.h"
#include "devtools/editor/tools/ToolManager.h"
#include "engine/input/Input.h"

namespace devtools {

REGISTER_COMPONENT(InstantDrawTool)

void InstantDrawTool::OnFrame() {
    // This stands before the checks below, so a right click works with any tool and without a
    // chosen kind.
    if (Input::RightClicked()) {
        toolManager->SetCurrentToolType(ToolTypes::DRAW);
        Log::Info("Switched to DRAW mode");
    }
    if (!currentKind || toolManager->CurrentToolType() != ToolTypes::INSTANT_PLACE) return;
    const Vec2 pointer = Input::PointerPosition();
    // Decided once for each press: a stroke that starts off the grid, or with the drag key held,
    // stays without effect even when it later crosses cells.
    if (Input::PointerPressed())
        isDrawing = !EditorDragDrop::IsDragKeyHeld() && GridGenerator::Instance()->SlotAt(pointer);
    if (isDrawing && Input::PointerHeld()) DrawAt(pointer);
}

void InstantDrawTool::DrawAt(Vec2 screenPoint) {
    const Ref<ItemSlot> slot = GridGenerator::Instance()->SlotAt(screenPoint);
    // A held pointer comes here in every frame, so without the HasTile check tiles of one kind
    // would pile up on the cell.
    if (!slot || tileManager->HasTile(*currentKind, slot->itemPosition)) return;
    slot->DropItem(*tileManager->CreateTile(*currentKind));
}

} // namespace devtools
