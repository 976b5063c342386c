/*
 * Hands its own grid position to the dropped tile, whose SetItemLocation does the rest.
 */
#include "devtools/editor/board/ItemSlot.h"

#include "devtools/editor/board/EditorDragDrop.h"

namespace devtools {

REGISTER_COMPONENT(ItemSlot)

void ItemSlot::DropItem(EditorDragDrop& tile) const {
    tile.SetItemLocation(itemPosition);
}

} // namespace devtools
