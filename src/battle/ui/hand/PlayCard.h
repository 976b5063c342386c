#pragma once

#include "foundation/Prelude.h"

namespace data {
struct BaseItemData;
}

namespace battle {

class DeckItem;

/// Enters the card's placement mode and asks the battle for its item, or applies an upgrade at once. Returns the item
/// that now waits on the board, if any.
Ref<DeckItem> PlayCard(const BaseItemData& card, Vec3 position);

} // namespace battle
