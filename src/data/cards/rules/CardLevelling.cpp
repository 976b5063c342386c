/*
 * Changes a card's level by one step and settles the resources that belong to that step. Each
 * operation tests the card before it touches anything, then shifts the level in all decks, and
 * pays from or reports the given price row. The caller picks that row, and it has to be the one
 * for the higher of the two levels involved.
 */
#include "data/cards/rules/CardLevelling.h"

#include "data/cards/CardFamily.h"
#include "data/design/cards/CardProgressionRules.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"

namespace data {
namespace {

template <class Card>
bool CanRise(const CardPtr<Card>& card) {
    return card && CardProgressionRules::CanLevelUp(card->rarityType, card->level);
}

template <class Card>
constexpr const char* kNotOwned =
    std::is_same_v<Card, TurretItem> ? "Turret does not exists" : "Ability does not exist";

} // namespace

template <class Card>
bool CardLevelling<Card>::CanAfford(const PlayerInventory& inventory, const LevelupCost* cost,
                                    typename Card::Type type) {
    return inventory.EnoughCoinToLevelUpCard(cost) &&
           CardFamily<Card>::CountPrints(inventory, type) >= LevelResources::Of(cost).prints;
}

template <class Card>
void CardLevelling<Card>::LevelUp(PlayerInventory& inventory, const LevelupCost* cost, CardPtr<Card> card,
                                  bool useGems) {
    if (!cost || !CanRise(card)) return;
    // Ownership is tested before the level shift and the charges, so a card that has left the
    // inventory costs nothing.
    if (!IsOwned(card, inventory)) return BetterDebug::LogError(kNotOwned<Card>);

    ShiftLevelInAllDecks(*card, 1);
    inventory.OnCardUpgrade();

    const LevelResources price = LevelResources::Of(cost);
    CardFamily<Card>::RemovePrints(inventory, card->CardType(), price.prints);
    // With `useGems`, a price of 500 coins and a balance of 300 takes the 300; without it, the
    // full 500 is charged. The balance is clamped because the charge is an `int`.
    const int coins = useGems ? ClampToInt(Hub().GetCurrencyBalance(CurrencyType::Coin)) : price.coins;
    Hub().DecreaseCurrency(coins, CurrencyType::Coin, CardFamily<Card>::kUpgradeReason);
}

template <class Card>
bool CardLevelling<Card>::TryLevelUpWithJokers(PlayerInventory& inventory, CardPtr<Card> card, int normalPrints,
                                               int jokerPrints) {
    using Family = CardFamily<Card>;
    // Must run before `jokerInventory` is used below.
    inventory.EnsureInitialized();
    if (!CanRise(card) || jokerPrints <= 0 || normalPrints < 0 || !IsOwned(card, inventory)) return false;
    if (Family::CountPrints(inventory, card->CardType()) < normalPrints) return false;
    // Spending the jokers is the last test because it is the first change. After it nothing can
    // refuse the upgrade, so no jokers are lost on a failed attempt.
    if (!inventory.jokerInventory->TrySpend(Family::kJokerPrint, jokerPrints)) return false;

    if (normalPrints > 0) Family::RemovePrints(inventory, card->CardType(), normalPrints);
    ShiftLevelInAllDecks(*card, 1);
    inventory.OnCardUpgrade();
    return true;
}

// An unowned card or one at level 0 gives empty resources. Otherwise the row is paid out as
// passed, so the caller must look it up by the level before the drop.
template <class Card>
LevelResources CardLevelling<Card>::RemoveLevel(const PlayerInventory& inventory, const LevelupCost* row,
                                                CardPtr<Card> card) {
    if (!IsOwned(card, inventory) || card->level < 1) return {};
    ShiftLevelInAllDecks(*card, -1);
    return LevelResources::Of(row);
}

// Only the given object changes: there is no ownership test and no other deck is touched, so
// passing an owned record would put it out of step with its copies.
template <class Card>
LevelResources CardLevelling<Card>::PreviewRemoveLevel(const LevelupCost* row, Card& card) {
    if (card.level < 1) return {};
    --card.level;
    return LevelResources::Of(row);
}

template class CardLevelling<TurretItem>;
template class CardLevelling<AbilityItem>;

} // namespace data
