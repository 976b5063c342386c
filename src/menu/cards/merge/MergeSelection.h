#pragma once

#include "data/records/CardItems.h"
#include "foundation/Prelude.h"

namespace menu {

/// What the player has put into the merge slots, for `TurretItem` and `AbilityItem`. The first card sets the type and
/// rank for the rest. The best trained one rises, as the others' levels are lost.
template <class Card>
class MergeSelection {
public:
    /// The card that rises; null while nothing is chosen.
    CardPtr<Card> First() const { return cards.empty() ? nullptr : cards.front(); }
    /// The cards that the merge consumes.
    Cards<Card> Ingredients() const;
    int JokerCount() const { return jokers; }
    /// Occupied slots: cards and jokers alike.
    int Count() const { return static_cast<int>(cards.size()) + jokers; }

    bool Holds(const CardPtr<Card>& card) const;
    /// Whether the card has the type and rank of the first; any card does while there is none.
    bool Matches(const Card& card) const;
    bool IsComplete() const;
    bool Accepts(const Card& card) const { return Matches(card) && !IsComplete(); }
    /// The rank of which a joker can be placed now, if any.
    std::optional<RarityType> UsableJokerRank() const;

    void Add(const CardPtr<Card>& card);
    void AddJoker() { ++jokers; }
    void Clear() { *this = {}; }

private:
    Cards<Card> cards;
    int jokers = 0;
};

} // namespace menu
