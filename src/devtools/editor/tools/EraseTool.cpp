/*
 * Looks for a tile under the pointer in the frame of a press, and removes it while the erase tool
 * is current.
 */
#include "devtools/editor/tools/EraseTool.h"

#include "devtools/editor/HoverItemManager.h"
#include "devtools/editor/board/EditorDragDrop.h"
#include "devtools/editor/tools/ToolManager.h"
#include "engine/input/Input.h"

namespace devtools {

REGISTER_COMPONENT(EraseTool)

void EraseTool::OnFrame() {
    if (toolManager->CurrentToolType() != ToolTypes::ERASE || !Input::PointerPressed()) return;
    const Ref<EditorDragDrop> tile = EditorDragDrop::At(Input::PointerPosition());
    if (!tile) return;
    // The manager has to let go of the tile while its object still exists, so this comes before
    // Destroy.
    tileManager->RemoveTile(tile);
    tile->Owner()->Destroy();
}

} // namespace devtools
