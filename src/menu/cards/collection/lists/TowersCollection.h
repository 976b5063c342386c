/*
 * Keeps the sorted tower view data that Show last produced and lends it out by const reference;
 * the next Show replaces the contents, so copy what must last longer.
 */
#pragma once

#include "menu/cards/collection/lists/CardOrder.h"
#include "menu/cards/collection/lists/CardsCollection.h"

namespace menu {

struct ItemViewData;

/// The towers section of the collection.
class TowersCollection : public CardsCollection {
public:
    void Show(const ItemViewData& data, CollectionTabType sortMode);
    const std::vector<UnlockedTowerViewData>& SortedTowers() const { return sortedTowers; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<UnlockedTowerViewData> sortedTowers;
};

} // namespace menu
