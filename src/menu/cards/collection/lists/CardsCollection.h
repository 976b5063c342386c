#pragma once

#include "engine/ui/controls/ScrollView.h"
#include "foundation/Prelude.h"
#include "foundation/ui/grid/VirtualizedGridSection.h"

namespace menu {

class JokerRow;

/// A section of the collection with its four blocks: jokers, owned cards, prints and the cards yet to be found.
class CardsCollection : public Component {
public:
    void RefreshVirtualizedViews();

protected:
    /// Shows `items` in a grid, and its heading only if there are any.
    template <class View, class Data>
    void Fill(Ref<VirtualizedGridSection> grid, const Prefab& cell, std::vector<Data> items) {
        const int count = static_cast<int>(items.size());
        grid->Owner()->Parent()->SetActive(count > 0);
        grid->Configure<View>(GetComponentInParent<ScrollView>(), cell, count,
                              [items = std::move(items)](Ref<View> view, int index) { view->Show(items.at(index)); });
    }
    void RefreshBadges() { unlockedGrid->Refresh(); }

    Ref<JokerRow> jokers;
    Ref<VirtualizedGridSection> unlockedGrid;
    Ref<VirtualizedGridSection> resourceGrid;
    Ref<VirtualizedGridSection> toUnlockGrid;
    Prefab unlockedTemplate;
    Prefab resourceTemplate;
    Prefab toUnlockTemplate;
    FIELDS(jokers, unlockedGrid, resourceGrid, toUnlockGrid, unlockedTemplate, resourceTemplate, toUnlockTemplate)
};

} // namespace menu
