/*
 * Moves the investment in a higher-rank card onto the deck's card of lower rank. The new card is
 * stripped of its levels, the two records trade ranks, and the freed resources buy levels for the
 * deck card until the cap, the price table or the resources stop it. What is left returns to the
 * player before the profile is saved. The steps depend on this order, and the checks all come
 * before the first change.
 */
#include "data/cards/decks/CardTransfer.h"

#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardQueries.h"
#include "data/cards/rules/CardLevelling.h"
#include "data/design/cards/CardProgressionRules.h"
#include "foundation/logging/BetterDebug.h"

namespace data {
namespace {

template <class Card>
bool CanRise(const Card& card) {
    return CardProgressionRules::CanLevelUp(card.rarityType, card.level);
}

template <class Card>
void LogMissingCard() {
    if (std::is_same_v<Card, TurretItem>) {
        Log::Error("Turret transfer failed because one of the turret items was null.");
    } else {
        BetterDebug::Log("Ability transfer failed because one of the ability items was null.");
    }
}

} // namespace

template <class Card>
bool CardTransfer<Card>::IsReplaceable(const Card& card) {
    // `BestInDeck` can be dereferenced because the first test is true only when the deck has a
    // card of this type.
    return CardQueries<Card>::IsReplaceable(card) &&
           CardQueries<Card>::BestInDeck(card.CardType())->level != card.level;
}

template <class Card>
CardPtr<Card> CardTransfer<Card>::FindOfferedTarget(const Card& card) {
    if (!IsReplaceable(card)) return nullptr;
    const CardPtr<Card> deckCard = CardQueries<Card>::BestInDeck(card.CardType());
    // A replaceable card with the lower level must have the higher rank. A rarity 3 card at level
    // 1 is offered a deck card of rarity 2 at level 5, while a card that wins by level within the
    // same rank gets null.
    return deckCard->level > card.level ? deckCard : nullptr;
}

template <class Card>
bool CardTransfer<Card>::Confirm(CardPtr<Card> lowerRankDeckCard, CardPtr<Card> higherRankCard) {
    if (!lowerRankDeckCard || !higherRankCard) {
        LogMissingCard<Card>();
        return false;
    }
    if (!IsOwned(lowerRankDeckCard) || !IsOwned(higherRankCard)) {
        BetterDebug::LogError(fmt::format("{} does not exists", CardFamily<Card>::kName));
        return false;
    }
    // A second tap on the confirm button would give the levels back to the lower rank.
    if (higherRankCard->rarityType <= lowerRankDeckCard->rarityType) return false;

    const LevelResources freed = RemoveAllLevels(higherRankCard);
    ExchangeRanks(*lowerRankDeckCard, *higherRankCard);
    // Read after the exchange, so that the new rank sets the cap, and before `Reinvest`, which may
    // use up the very levels it asks about.
    const bool couldRise = CanRise(*lowerRankDeckCard);
    Refund(lowerRankDeckCard->CardType(), Reinvest(*lowerRankDeckCard, freed));
    Hub().SaveProfile();
    return couldRise;
}

// A row holds the price of reaching its level, so a card at level 3 frees rows 3, 2 and 1.
// `RemoveLevel` leaves a card that is not owned unchanged and the loop would not end, which is why
// `Confirm` tests ownership first.
template <class Card>
LevelResources CardTransfer<Card>::RemoveAllLevels(const CardPtr<Card>& card) {
    LevelResources freed;
    while (card->level > 0) {
        freed += CardLevelling<Card>::RemoveLevel(CurrentInventory(), FindLevelupCost(card->level), card);
    }
    return freed;
}

// The copies are compared with both cards while these still have their old ranks, so the swap
// comes last. The `else` keeps a copy that has just taken the higher rank from being matched again
// and turned back.
template <class Card>
void CardTransfer<Card>::ExchangeRanks(Card& lower, Card& higher) {
    ForEachOtherDeck<Card>([&](CardList<Card>& deck) {
        for (const CardPtr<Card>& copy : deck.Items()) {
            if (AreCardsEqual(*copy, lower)) {
                copy->rarityType = higher.rarityType;
            } else if (AreCardsEqual(*copy, higher)) {
                copy->rarityType = lower.rarityType;
            }
        }
    });
    std::swap(lower.rarityType, higher.rarityType);
}

template <class Card>
LevelResources CardTransfer<Card>::Reinvest(Card& card, LevelResources resources) {
    // Each round needs at least one print and one coin left, so legendary tokens alone buy
    // nothing. If the next rows cost 40, 50 and 60 coins and prints suffice, 100 coins buy two
    // levels and 10 come back.
    while (resources.prints >= 1 && resources.coins >= 1 && CanRise(card)) {
        const LevelupCost* row = FindLevelupCost(card.level + 1);
        if (!row || !resources.Covers(LevelResources::Of(row))) break;
        ShiftLevelInAllDecks(card, 1);
        resources -= LevelResources::Of(row);
    }
    return resources;
}

// Leftover prints are credited to the deck card's type, coins and tokens to the general balances.
// Amounts of zero make no booking.
template <class Card>
void CardTransfer<Card>::Refund(typename Card::Type type, const LevelResources& resources) {
    constexpr SinkSourceReason kReason = CardFamily<Card>::kTransferReason;
    if (resources.coins > 0) Hub().AddCurrency(resources.coins, CurrencyType::Coin, false, kReason);
    if (resources.prints > 0) CardFamily<Card>::AddPrints(CurrentInventory(), type, resources.prints);
    if (resources.legendaryTokens > 0) {
        Hub().AddCurrency(resources.legendaryTokens, CurrencyType::LegendaryToken, false, kReason);
    }
}

template class CardTransfer<TurretItem>;
template class CardTransfer<AbilityItem>;

} // namespace data
