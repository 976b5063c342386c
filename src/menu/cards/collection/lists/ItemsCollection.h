#pragma once

#include "foundation/Prelude.h"

namespace menu {

class ItemsResourceView;
struct ItemViewData;

/// The items section of the collection: a counter for each item currency that the player holds.
class ItemsCollection : public Component {
public:
    void Show(const ItemViewData& data);

private:
    Prefab itemTemplate;
    Ref<SceneObject> itemsResourceContainer;
    Ref<SceneObject> emptyView;
    FIELDS(itemTemplate, itemsResourceContainer, emptyView)

    std::vector<Ref<ItemsResourceView>> _itemsResourcePool;
};

} // namespace menu
