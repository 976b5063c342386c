/*
 * Works out how normal and joker prints share the price of one level, and carries out that split.
 * Normal prints are used first and jokers fill the gap. A commit makes its own quote from the
 * current counts, so an older quote shown to the player has no influence on what is spent. Both
 * card families run through the same templates.
 */
#include "data/cards/rules/JokerUpgradeService.h"

#include "data/cards/CardFamily.h"
#include "data/cards/rules/CardLevelling.h"
#include "foundation/math/Saturating.h"

namespace data {
namespace {

template <class Card>
JokerUpgradeQuote Quote(PlayerInventory& inventory, const LevelupCost* cost, typename Card::Type type) {
    // The joker inventory is read below, so it has to be set up first; this is why even a quote
    // takes a mutable inventory.
    inventory.EnsureInitialized();
    const LevelResources price = LevelResources::Of(cost);
    JokerUpgradeQuote quote;
    quote.RequiredPrints = std::max(0, price.prints);
    quote.NormalPrintsOwned = std::max(0, CardFamily<Card>::CountPrints(inventory, type));
    // With 10 prints required and 7 owned, 7 normal prints and 3 jokers are spent. With 12 owned,
    // the split is 10 and 0, and `CanUse` turns false because no joker is needed.
    quote.NormalPrintsToSpend = std::min(quote.RequiredPrints, quote.NormalPrintsOwned);
    quote.JokerPrintsOwned = inventory.jokerInventory->GetCount(CardFamily<Card>::kJokerPrint);
    quote.JokerPrintsToSpend = quote.RequiredPrints - quote.NormalPrintsToSpend;
    quote.CoinCost = std::max(0, price.coins);
    quote.LegendaryTokensOwned = std::max(0, ClampToInt(Hub().GetCurrencyBalance(CurrencyType::LegendaryToken)));
    quote.LegendaryTokenCost = price.legendaryTokens;
    return quote;
}

template <class Card>
bool TryCommit(PlayerInventory& inventory, const LevelupCost* cost, const CardPtr<Card>& card) {
    if (!cost || !card) return false;
    const JokerUpgradeQuote quote = Quote<Card>(inventory, cost, card->CardType());
    // This also refuses a level that normal prints alone could pay for. Legendary tokens are
    // tested here but not taken.
    if (!quote.CanUse()) return false;
    return CardLevelling<Card>::TryLevelUpWithJokers(inventory, card, quote.NormalPrintsToSpend,
                                                     quote.JokerPrintsToSpend);
}

} // namespace

JokerUpgradeQuote JokerUpgradeService::QuoteTurret(PlayerInventory& inventory, const LevelupCost* cost,
                                                   TurretType type) {
    // The card type has to be spelled out, because it cannot be deduced from `typename
    // Card::Type`. The commits below deduce it from the item pointer.
    return Quote<TurretItem>(inventory, cost, type);
}

JokerUpgradeQuote JokerUpgradeService::QuoteAbility(PlayerInventory& inventory, const LevelupCost* cost,
                                                    AbilityType type) {
    return Quote<AbilityItem>(inventory, cost, type);
}

bool JokerUpgradeService::TryCommitTurret(PlayerInventory& inventory, const LevelupCost* cost,
                                          const TurretItemPtr& item) {
    return TryCommit(inventory, cost, item);
}

bool JokerUpgradeService::TryCommitAbility(PlayerInventory& inventory, const LevelupCost* cost,
                                           const AbilityItemPtr& item) {
    return TryCommit(inventory, cost, item);
}

} // namespace data
