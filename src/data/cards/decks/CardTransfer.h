#pragma once

#include "data/cards/PlayerInventory.h"

namespace data {

/// For a player who equips a card of higher rank than the deck's card of that type, which has the higher level: the
/// two exchange ranks, and what the new card's levels cost is put into the deck card. It serves `TurretItem` and
/// `AbilityItem`.
template <class Card>
class CardTransfer {
public:
    /// Whether the card has a higher rank and another level than the deck's, or the same rank and a higher level.
    static bool IsReplaceable(const Card& card);
    /// The deck card into which a transfer from this card is offered, or null.
    static CardPtr<Card> FindOfferedTarget(const Card& card);
    /// True when the deck card could rise in level then.
    static bool Confirm(CardPtr<Card> lowerRankDeckCard, CardPtr<Card> higherRankCard);

private:
    static LevelResources RemoveAllLevels(const CardPtr<Card>& card);
    static void ExchangeRanks(Card& lower, Card& higher);
    /// Buys levels for as long as the resources last, and gives what is left.
    static LevelResources Reinvest(Card& card, LevelResources resources);
    static void Refund(typename Card::Type type, const LevelResources& resources);
};

} // namespace data
