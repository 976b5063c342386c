#pragma once

#include "data/cards/PlayerInventory.h"

namespace menu {

/// Takes a card back to its first level for a share of what its levels cost. It serves `TurretItem` and `AbilityItem`.
template <class Card>
class Disassembly {
public:
    /// `rate` is from 0 to 1; the amounts are rounded down.
    static LevelResources Refund(const Card& card, float rate);
    /// Lowers the card, pays the refund and saves. False for a card that is not the player's or has no levels.
    static bool Confirm(CardPtr<Card> card, float rate);
};

} // namespace menu
