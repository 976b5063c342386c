/*
 * Turns the tile under the pointer by one quarter while the rotate tool is current. It acts in the
 * frame of the press, so holding the pointer down does not keep the tile turning.
 */
#include "devtools/editor/tools/RotationTool.h"

#include "devtools/editor/board/EditorDragDrop.h"
#include "devtools/editor/tools/ToolManager.h"
#include "engine/input/Input.h"

namespace devtools {

REGISTER_COMPONENT(RotationTool)

void RotationTool::OnFrame() {
    if (toolManager->CurrentToolType() != ToolTypes::ROTATE || !Input::PointerPressed()) return;
    const Ref<EditorDragDrop> tile = EditorDragDrop::At(Input::PointerPosition());
    if (!tile) return;
    Log::Info("Tile clicked for 90-degree rotation");
    tile->Turn(1);
}

} // namespace devtools
