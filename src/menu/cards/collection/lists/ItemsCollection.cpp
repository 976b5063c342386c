/*
 * Lists the item currencies with a positive balance. Show pairs each item with its balance, draws
 * the pairs through pooled views, and turns on the empty view if no pair is left.
 */
#include "menu/cards/collection/lists/ItemsCollection.h"

#include "menu/cards/collection/CollectionViewData.h"
#include "menu/cards/collection/views/ItemsResourceView.h"
#include "menu/cards/collection/views/ViewPool.h"

namespace menu {

REGISTER_COMPONENT(ItemsCollection)

void ItemsCollection::Show(const ItemViewData& data) {
    std::vector<ItemsResourceViewData> entries;
    for (const ItemData& item : data.ItemData) {
        const auto balance = data.ItemBalances.find(item.currencyType);
        // Of three items with a balance of 3, a balance of 0 and no balance entry, only the first
        // is listed.
        if (balance == data.ItemBalances.end() || balance->second <= 0) continue;
        ItemsResourceViewData& entry = entries.emplace_back();
        entry.itemData = item;
        entry.number = balance->second;
    }
    ShowFromPool(_itemsResourcePool, entries.size(), itemTemplate, itemsResourceContainer);
    for (size_t i = 0; i < entries.size(); ++i)
        _itemsResourcePool[i]->Show(entries[i]);
    emptyView->SetActive(entries.empty());
}

} // namespace menu
