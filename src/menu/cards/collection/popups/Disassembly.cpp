/*
 * Works out and pays the refund for taking a card down to stored level 0. Refund only calculates,
 * so a popup can call it for a preview; Confirm checks the card, lowers it, credits the currencies
 * and prints, and saves last.
 */
#include "menu/cards/collection/popups/Disassembly.h"

#include "data/DataHub.h"
#include "data/cards/CardFamily.h"
#include "data/cards/decks/CardOperations.h"
#include "data/cards/decks/CardQueries.h"

namespace menu {

namespace {

// The two overloads let Confirm stay generic; each also resets the inventory's cost sum for its
// own kind of card.
void TakeOffLevel(const TurretItemPtr& card) {
    CardOperations::DisassembleTurret(card);
    CurrentInventory().ResetSumOfTurretCostAndBluePrint();
}

void TakeOffLevel(const AbilityItemPtr& card) {
    CardOperations::DisassembleAbility(card);
    CurrentInventory().ResetSumOfAbilityCostAndGreenPrint();
}

} // namespace

template <class Card>
LevelResources Disassembly<Card>::Refund(const Card& card, float rate) {
    LevelResources spent;
    for (int level = 1; level <= card.level; ++level)
        spent += LevelResources::Of(FindLevelupCost(level));
    // The cast truncates: half of 25 coins is 12.5, paid as 12. Rounding is applied to each total,
    // not level by level.
    const auto share = [rate](int amount) { return static_cast<int>(rate * static_cast<float>(amount)); };
    return {share(spent.coins), share(spent.prints), share(spent.legendaryTokens)};
}

template <class Card>
bool Disassembly<Card>::Confirm(CardPtr<Card> card, float rate) {
    if (!card || card->level <= 0 || !IsOwned(card)) return false;
    // Must precede the loop below, because the refund is summed from the card's current level.
    const LevelResources refund = Refund(*card, rate);
    for (int levels = card->level; levels > 0; --levels)
        TakeOffLevel(card);

    const SinkSourceReason reason =
        std::is_same_v<Card, TurretItem> ? SinkSourceReason::DisassembleTurret : SinkSourceReason::DisassembleAbility;
    Hub().AddCurrency(refund.coins, CurrencyType::Coin, false, reason);
    if (refund.legendaryTokens > 0)
        Hub().AddCurrency(refund.legendaryTokens, CurrencyType::LegendaryToken, false, reason);
    CardFamily<Card>::AddPrints(CurrentInventory(), card->CardType(), refund.prints);
    Hub().SaveProfile();
    return true;
}

template class Disassembly<TurretItem>;
template class Disassembly<AbilityItem>;

} // namespace menu
