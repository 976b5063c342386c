/*
 * Merges alike cards into one of the next rank, working on a copy of the inventory that is handed
 * back with the merged card. A merge finds the player's record, chooses ingredients, validates
 * their number together with the jokers, and only then spends and changes anything. The other
 * decks are brought into line before the ingredients disappear. Merging many cards repeats this
 * one by one, each round starting from the inventory that the last successful one returned.
 */
#include "data/cards/rules/MergeSystem.h"

#include "analytics/AnalyticManager.h"
#include "data/cards/CardFamily.h"
#include "data/design/cards/CardProgressionRules.h"

namespace data {

using analytics::OrUnknown;
namespace {

/// The player's record for a card: the card itself, else the first equal one.
template <class Card>
CardPtr<Card> Resolve(const Cards<Card>& owned, const CardPtr<Card>& card) {
    // The inventory has been copied by the time this runs, so a pointer from the caller may need
    // to be matched by content. Null means that the player has no such card, for instance because
    // an earlier merge used it up.
    if (!card) return nullptr;
    return HoldsCard(owned, card) ? card : FindEqualCard(owned, *card);
}

/// Up to `count` distinct owned records, in candidate order. An equal card stands in for a candidate that is a copy.
template <class Card>
Cards<Card> ChooseIngredients(const CardPtr<Card>& card, const Cards<Card>& candidates, const Cards<Card>& owned,
                              int count) {
    Cards<Card> standIns = owned;
    std::erase_if(standIns, [&](const CardPtr<Card>& other) { return other == card || HoldsCard(candidates, other); });

    Cards<Card> ingredients;
    for (const CardPtr<Card>& candidate : candidates) {
        if (std::ssize(ingredients) >= count) break;
        if (!candidate || candidate == card || !HaveSameTypeAndRank(*candidate, *card)) continue;
        const CardPtr<Card> record = HoldsCard(owned, candidate) ? candidate : FindEqualCard(standIns, *candidate);
        if (!record || HoldsCard(ingredients, record)) continue;
        std::erase(standIns, record);
        ingredients.push_back(record);
    }
    return ingredients;
}

// Depends on the ranks being consecutive enum values in rising order. There is no upper limit
// here, so the merge has to be validated beforehand.
template <class Card>
void RaiseRank(Card& card) {
    card.rarityType = static_cast<RarityType>(static_cast<int>(card.rarityType) + 1);
}

template <class Card>
void RaiseRankInAllDecks(Card& card) {
    ForEachOtherDeck<Card>([&](CardList<Card>& deck) {
        if (const CardPtr<Card> copy = FindEqualCard(deck.Items(), card)) RaiseRank(*copy);
    });
    // The card itself is raised last: the copies are found by equality, and they still hold the
    // old rank.
    RaiseRank(card);
}

// Call this after the rank was raised, since the copy placed in the deck takes the merged card as
// it is now. One replacement per deck is enough, as the ingredients share a type and a deck holds
// at most one card of each type. Each deck gets a record of its own.
template <class Card>
void ReplaceIngredientsInOtherDecks(const Cards<Card>& ingredients, const Card& merged) {
    ForEachOtherDeck<Card>([&](CardList<Card>& deck) {
        const auto isCopyOfIngredient = [&](const CardPtr<Card>& held) {
            return FindEqualCard(ingredients, *held) != nullptr;
        };
        const auto copy = std::ranges::find_if(deck.Items(), isCopyOfIngredient);
        if (copy != deck.Items().end()) *copy = CopyCard(merged);
    });
}

/// When an ingredient leaves the current deck, the merged card takes its slot.
template <class Card>
void ConsumeIngredients(const PlayerInventory& inventory, const Cards<Card>& ingredients, const CardPtr<Card>& merged) {
    CardList<Card>& deck = CurrentDeckList<Card>();
    CardList<Card>& collection = CardFamily<Card>::Collection(inventory);
    for (const CardPtr<Card>& ingredient : ingredients) {
        // The merged card moves into the deck at most once: after the first time it is no longer
        // in the collection. If it was in the deck from the start, the ingredient just leaves.
        if (deck.Contains(ingredient) && collection.Contains(merged)) {
            collection.RemoveCardFromDeck(merged);
            std::ranges::replace(deck.Items(), ingredient, merged);
        }
        deck.RemoveCardFromDeck(ingredient);
        collection.RemoveCardFromDeck(ingredient);
    }
}

template <class Card>
void LogMerge(const Card& card, bool isMergeAll) {
    MergeSystem::LogCardMerge(EnumName(card.CardType()), EnumName(card.rarityType), isMergeAll,
                              CardFamily<Card>::kName);
}

template <class Card>
MergeResult<Card> Merge(const CardPtr<Card>& selected, const PlayerInventory& source,
                        const std::optional<Cards<Card>>& candidates, int jokerCards) {
    const std::shared_ptr<PlayerInventory> inventory = source.Copy();
    const Cards<Card> owned = OwnedCards<Card>(*inventory);
    const CardPtr<Card> card = Resolve(owned, selected);
    if (!card || jokerCards < 0) return {};

    const RarityType rank = card->rarityType;
    // The selected card is not counted here. If 2 ingredients are needed and 1 joker is used, 1
    // owned card is looked for; more jokers than needed give a negative count and no ingredients,
    // and the composition check then decides.
    const int cardsNeeded = CardProgressionRules::GetRequiredIngredientCount(rank) - jokerCards;
    // No list at all means that any owned card may be used, whereas an empty list offers none.
    const Cards<Card> ingredients = ChooseIngredients(card, candidates.value_or(owned), owned, cardsNeeded);
    if (!CardProgressionRules::IsValidMergeComposition(rank, static_cast<int>(ingredients.size()), jokerCards))
        return {};
    // The jokers are spent for the old rank, read before the card is raised. As the last step that
    // can refuse, it comes before the decks are touched.
    if (!inventory->jokerInventory->TrySpend(CardFamily<Card>::kJokerCard, jokerCards, rank)) return {};

    RaiseRankInAllDecks(*card);
    ReplaceIngredientsInOtherDecks(ingredients, *card);
    ConsumeIngredients(*inventory, ingredients, card);
    LogMerge(*selected, false);
    return {inventory, card};
}

template <class Card>
MergeAllResult<Card> MergeAll(const Cards<Card>& selectedCards, const PlayerInventory& source) {
    MergeAllResult<Card> result{.cards = {}, .inventory = source.Copy()};
    for (const CardPtr<Card>& selected : selectedCards) {
        // Read anew in each round, because the previous merge removed cards and returned another
        // inventory.
        const Cards<Card> owned = OwnedCards<Card>(*result.inventory);
        const CardPtr<Card> card = Resolve(owned, selected);
        if (!card) continue;
        // The levels of a card that is used up are lost, and one that another merge is to raise is the last to go.
        Cards<Card> candidates = owned;
        // False sorts before true, so unselected cards come first by rising level. Unselected
        // cards at levels 4 and 0 and a selected one at level 2 are tried in the order 0, 4,
        // selected; selected cards keep their owned order among themselves.
        std::ranges::stable_sort(candidates, {}, [&](const auto& other) {
            const bool isSelected = HoldsCard(selectedCards, other);
            return std::pair(isSelected, isSelected ? 0 : other->level);
        });
        const int needed = CardProgressionRules::GetRequiredIngredientCount(card->rarityType);
        const Cards<Card> ingredients = ChooseIngredients(card, candidates, owned, needed);
        // Too few ingredients skip this card only; later selections may be of another type or rank
        // and still succeed.
        if (needed < 1 || std::ssize(ingredients) < needed) continue;

        LogMerge(*selected, true);
        // The chosen ingredients go in as the candidates, so this merge keeps to the order worked
        // out above instead of taking owned cards as they come. It copies the inventory again and
        // matches the cards to its own records.
        const MergeResult<Card> merged = Merge<Card>(card, *result.inventory, ingredients, 0);
        if (!merged) continue;
        result.inventory = merged.inventory;
        // A copy preserves the card as this merge left it, even if a later round raises the record
        // or uses it up.
        result.cards.push_back(CopyCard(*merged.card));
    }
    return result;
}

} // namespace

MergeResult<TurretItem> MergeSystem::MergeTurret(TurretItemPtr selectedTurret, const PlayerInventory& inventory,
                                                 const std::optional<Cards<TurretItem>>& mergeableTurretItems,
                                                 int jokerCardsUsed) {
    return Merge(selectedTurret, inventory, mergeableTurretItems, jokerCardsUsed);
}

MergeResult<AbilityItem> MergeSystem::MergeAbility(AbilityItemPtr selectedAbility, const PlayerInventory& inventory,
                                                   const std::optional<Cards<AbilityItem>>& mergeableAbilityItems,
                                                   int jokerCardsUsed) {
    return Merge(selectedAbility, inventory, mergeableAbilityItems, jokerCardsUsed);
}

MergeAllResult<TurretItem> MergeSystem::MergeAllTurrets(Cards<TurretItem> selectedTurrets,
                                                        const PlayerInventory& inventory) {
    return MergeAll(selectedTurrets, inventory);
}

MergeAllResult<AbilityItem> MergeSystem::MergeAllAbilities(Cards<AbilityItem> selectedAbilities,
                                                           const PlayerInventory& inventory) {
    return MergeAll(selectedAbilities, inventory);
}

// The card name and rarity pass through `OrUnknown`, while the card type is sent as given.
void MergeSystem::LogCardMerge(const std::string& cardName, const std::string& rarity, bool isMergeAll,
                               const std::string& cardType) {
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::CardMerge,
                                         {{"CardName", OrUnknown(cardName)},
                                          {"Rarity", OrUnknown(rarity)},
                                          {"IsMergeAll", isMergeAll ? "True" : "False"},
                                          {"CardType", cardType}});
}

} // namespace data
