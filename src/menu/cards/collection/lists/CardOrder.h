#pragma once

#include "menu/cards/collection/views/CardDisplay.h"

namespace menu {

ENUM(CollectionTabType, None = 0, Rarity = 1, Type = 2, Level = 3)

/// The view data of the collection's cards as its list shows them, with `IsBest` and `IsReplaceable` set. The cards
/// that beat the deck's card of their type come last, in any mode.
template <class Card>
std::vector<ViewDataOf<Card>> SortCollection(const Cards<Card>& cards, CollectionTabType mode);

} // namespace menu
