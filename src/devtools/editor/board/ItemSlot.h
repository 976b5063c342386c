#pragma once

#include "devtools/Prelude.h"

namespace devtools {

class EditorDragDrop;

/// One cell of the grid, which takes the tiles that are dropped on it.
class ItemSlot : public Component {
public:
    void DropItem(EditorDragDrop& tile) const;

    /// Column and row, from the top left.
    Vec2i itemPosition{0};
};

} // namespace devtools
