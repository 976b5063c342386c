#pragma once

#include "devtools/Prelude.h"

namespace devtools {

class EditorDragDrop;

/// Lets a ground tile take what is dropped on it, also where the grid has since shrunk away.
class GroundDroppable : public Component {
public:
    void DropItem(EditorDragDrop& tile) const;
};

} // namespace devtools
