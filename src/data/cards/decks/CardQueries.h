#pragma once

#include "data/records/CardItems.h"

namespace data {

struct LevelupCost;

/// The price of raising a card to that stored level; null when the table has no such row.
const LevelupCost* FindLevelupCost(int level);

/// The questions that badges and card views ask about the player's cards, for `TurretItem` and `AbilityItem`.
/// Jokers and legendary tokens never count. On a tie the deck's card comes before the collection's.
template <class Card>
class CardQueries {
public:
    using Type = typename Card::Type;

    static bool IsMergeable(const Card& card);
    static bool IsAnyMergeable();
    /// Whether exactly one more card like this one completes a merge.
    static bool IsMergeableAfterClaim(const Card& card);
    /// One card for each merge that is possible now: group by group, the highest levels first.
    static Cards<Card> PlanMerges();

    /// The deck's best card of that type by rank, then level; null when it has none.
    static CardPtr<Card> BestInDeck(Type type);
    /// Whether the card beats the deck's card of its type.
    static bool IsReplaceable(const Card& card);
    static bool IsAnyReplaceable();
    /// Whether this very record is the best that the player owns of its type.
    static bool IsBest(const CardPtr<Card>& card);

    /// Whether the card is below its top level and the player has the coins and prints of its next one.
    static bool IsUpgradeable(const Card& card);
    /// Counts only the best card of each type.
    static bool IsAnyUpgradeable(CardScope scope);
    static CardPtr<Card> LowestUpgradeable();

    static bool IsNew(Type type);
    static bool IsAnyNew();
};

} // namespace data
