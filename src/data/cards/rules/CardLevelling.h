#pragma once

#include "data/cards/PlayerInventory.h"

namespace data {

/// Raises and lowers the level of one card, for `TurretItem` and `AbilityItem`. Every change to an owned card is
/// mirrored into the other decks.
template <class Card>
class CardLevelling {
public:
    /// Whether the player has the row's coins and prints. Legendary tokens are the caller's business.
    static bool CanAfford(const PlayerInventory& inventory, const LevelupCost* cost, typename Card::Type type);
    /// Charges the prints and the coins without checking them. With `useGems` the missing coins have been bought, and
    /// the whole coin balance goes towards the cost.
    static void LevelUp(PlayerInventory& inventory, const LevelupCost* cost, CardPtr<Card> card, bool useGems);
    static bool TryLevelUpWithJokers(PlayerInventory& inventory, CardPtr<Card> card, int normalPrints, int jokerPrints);

    /// Takes one level off an owned card and gives the amounts of the row; nothing happens at level 0.
    static LevelResources RemoveLevel(const PlayerInventory& inventory, const LevelupCost* row, CardPtr<Card> card);
    /// The same on a scratch copy.
    static LevelResources PreviewRemoveLevel(const LevelupCost* row, Card& card);
};

} // namespace data
