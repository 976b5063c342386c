/*
 * Refreshes the three card grids after a forced canvas update, so that they work from the current
 * layout.
 */
#include "menu/cards/collection/lists/CardsCollection.h"

#include "engine/ui/Canvas.h"
#include "menu/cards/collection/lists/JokerRow.h"

namespace menu {

REGISTER_COMPONENT(CardsCollection)

void CardsCollection::RefreshVirtualizedViews() {
    Canvas::ForceUpdateCanvases();
    for (const auto& grid : {unlockedGrid, resourceGrid, toUnlockGrid})
        grid->Refresh();
}

} // namespace menu
