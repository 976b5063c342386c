/*
 * Gives the dropped tile the cell of the ground tile on the same object, or does nothing while
 * that ground tile has no cell.
 */
#include "devtools/editor/board/GroundDroppable.h"

#include "devtools/editor/board/EditorDragDrop.h"

namespace devtools {

REGISTER_COMPONENT(GroundDroppable)

void GroundDroppable::DropItem(EditorDragDrop& tile) const {
    if (const auto itemPosition = GetComponent<EditorDragDrop>()->ItemLocation()) tile.SetItemLocation(*itemPosition);
}

} // namespace devtools
