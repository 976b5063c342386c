/*
 * Prices the step to a card's next level. Both kinds of card go through Assess and differ only in
 * the function that makes the quote.
 */
#include "menu/cards/NextLevel.h"

#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/cards/decks/CardQueries.h"
#include "data/design/cards/CardProgressionRules.h"

namespace menu {
namespace {

template <class Card, class Quote>
NextLevel Assess(const Card& card, Quote quoteFor) {
    // A card at level 2 asks for the cost of level 3. A null cost means that there is no next
    // level, yet the quote is still made from it.
    const LevelupCost* cost = FindLevelupCost(card.level + 1);
    const JokerUpgradeQuote quote = quoteFor(CurrentInventory(), cost, card.CardType());
    return {.exists = cost && CardProgressionRules::CanLevelUp(card.rarityType, card.level),
            .enoughCoins = NextLevel::CanPay(quote.CoinCost),
            .quote = quote};
}

} // namespace

NextLevel NextLevel::Of(const TurretItem& card) {
    return Assess(card, JokerUpgradeService::QuoteTurret);
}

NextLevel NextLevel::Of(const AbilityItem& card) {
    return Assess(card, JokerUpgradeService::QuoteAbility);
}

bool NextLevel::CanPay(int64_t coins) {
    return Hub().GetCurrencyBalance(CurrencyType::Coin) >= coins;
}

void NextLevel::SpendLegendaryTokenCost(SinkSourceReason reason) const {
    // A level without a token cost makes no currency entry.
    if (quote.LegendaryTokenCost <= 0) return;
    Hub().DecreaseCurrency(quote.LegendaryTokenCost, CurrencyType::LegendaryToken, reason);
}

} // namespace menu
