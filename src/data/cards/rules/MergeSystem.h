#pragma once

#include <optional>
#include <string>

#include "data/cards/PlayerInventory.h"

namespace data {

/// The outcome of one merge. Both parts are null when it was refused, and then nothing has changed.
template <class Card>
struct MergeResult {
    std::shared_ptr<PlayerInventory> inventory;
    /// The player's own record, one rank higher.
    CardPtr<Card> card;

    explicit operator bool() const { return card != nullptr; }
};

template <class Card>
struct MergeAllResult {
    /// A copy of each merged card, in merge order.
    Cards<Card> cards;
    std::shared_ptr<PlayerInventory> inventory;
};

/// Turns a card and one or two others of its type and rank into that card one rank higher. The cards change at once;
/// joker cards are spent in the returned inventory, which the caller installs in the profile.
class MergeSystem {
public:
    /// Without a list of candidates, any owned card can be an ingredient.
    static MergeResult<TurretItem> MergeTurret(TurretItemPtr selectedTurret, const PlayerInventory& inventory,
                                               const std::optional<Cards<TurretItem>>& mergeableTurretItems = {},
                                               int jokerCardsUsed = 0);
    static MergeResult<AbilityItem> MergeAbility(AbilityItemPtr selectedAbility, const PlayerInventory& inventory,
                                                 const std::optional<Cards<AbilityItem>>& mergeableAbilityItems = {},
                                                 int jokerCardsUsed = 0);
    /// Merges each selected card that still has its ingredients; it never uses jokers.
    static MergeAllResult<TurretItem> MergeAllTurrets(Cards<TurretItem> selectedTurrets,
                                                      const PlayerInventory& inventory);
    static MergeAllResult<AbilityItem> MergeAllAbilities(Cards<AbilityItem> selectedAbilities,
                                                         const PlayerInventory& inventory);

    static void LogCardMerge(const std::string& cardName, const std::string& rarity, bool isMergeAll,
                             const std::string& cardType);
};

} // namespace data
