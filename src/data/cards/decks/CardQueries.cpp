/*
 * Answers questions about the player's cards by reading the current profile, inventory and deck
 * afresh on each call; nothing is cached or changed here. Two ideas carry most answers: a ranking
 * by rarity and then level, and a grouping of owned cards by type and rank. The single-card
 * questions build on these, and most of the "any" questions run them over a list of cards. Order
 * matters throughout, since the earlier card in a list wins a tie.
 */
#include "data/cards/decks/CardQueries.h"

#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/cards/rules/CardLevelling.h"
#include "data/design/cards/CardProgressionRules.h"
#include "data/design/cards/TowerDataResources.h"

namespace data {
namespace {

// Pairs compare their first members first, so level counts only between equal ranks: rarity 3 at
// level 1 beats rarity 2 at level 9. Cards equal in both do not beat each other.
template <class Card>
bool Beats(const Card& card, const Card& other) {
    return std::pair(card.rarityType, card.level) > std::pair(other.rarityType, other.level);
}

template <class Card>
CardPtr<Card> BestOfType(const Cards<Card>& cards, typename Card::Type type) {
    CardPtr<Card> best;
    for (const CardPtr<Card>& card : cards) {
        // The strict comparison keeps the first of several equal cards. `IsBest` relies on this to
        // pick out one record among twins.
        if (card->CardType() == type && (!best || Beats(*card, *best))) best = card;
    }
    return best;
}

// The card itself is part of the count when it is owned, so the result is compared with the full
// card count of a merge, not with the number of ingredients.
template <class Card>
int CountOwnedLike(const Card& card) {
    const auto isAlike = [&](const CardPtr<Card>& owned) { return HaveSameTypeAndRank(*owned, card); };
    return static_cast<int>(std::ranges::count_if(OwnedCards<Card>(), isAlike));
}

/// The owned cards by type and rank, in the order of each group's first card.
template <class Card>
std::vector<Cards<Card>> MergeGroups() {
    std::vector<Cards<Card>> groups;
    for (const CardPtr<Card>& card : OwnedCards<Card>()) {
        // A group is created with its first card in it, so `front()` is there to compare with.
        const auto takesCard = [&](const Cards<Card>& group) { return HaveSameTypeAndRank(*group.front(), *card); };
        const auto group = std::ranges::find_if(groups, takesCard);
        if (group == groups.end()) {
            groups.push_back({card});
        } else {
            group->push_back(card);
        }
    }
    return groups;
}

template <class Card>
Cards<Card> CardsIn(CardScope scope) {
    switch (scope) {
    case CardScope::All:
        return OwnedCards<Card>();
    case CardScope::Collection:
        return CardFamily<Card>::Collection(CurrentInventory()).Items();
    case CardScope::Selected:
        return CurrentDeckList<Card>().Items();
    }
    throw std::out_of_range("scope");
}

} // namespace

const LevelupCost* FindLevelupCost(int level) {
    return AppData::Instance()->towerLevelupCostResources->Find(level);
}

template <class Card>
bool CardQueries<Card>::IsMergeable(const Card& card) {
    return CardProgressionRules::IsMergeSelectionComplete(card.rarityType, CountOwnedLike(card));
}

template <class Card>
bool CardQueries<Card>::IsAnyMergeable() {
    return !PlanMerges().empty();
}

template <class Card>
bool CardQueries<Card>::IsMergeableAfterClaim(const Card& card) {
    // With 3 cards required, this holds at exactly 2 owned. At 3 or more it is false, because the
    // claim is then not what makes the merge possible.
    return CountOwnedLike(card) + 1 == CardProgressionRules::GetRequiredCardCount(card.rarityType);
}

template <class Card>
Cards<Card> CardQueries<Card>::PlanMerges() {
    Cards<Card> firstCards;
    for (Cards<Card>& group : MergeGroups<Card>()) {
        const int required = CardProgressionRules::GetRequiredCardCount(group.front()->rarityType);
        // A count below 1 marks a rank that yields no merges here, and skipping it also keeps zero
        // out of the division.
        if (required < 1) continue;
        std::ranges::stable_sort(group, std::greater{}, &Card::level);
        // Whole-number division gives the number of merges: 7 alike cards at 3 each give 2, so the
        // two highest levels are planned and the rest are left as ingredients.
        firstCards.insert(firstCards.end(), group.begin(), group.begin() + std::ssize(group) / required);
    }
    return firstCards;
}

template <class Card>
CardPtr<Card> CardQueries<Card>::BestInDeck(Type type) {
    return BestOfType(CurrentDeckList<Card>().Items(), type);
}

template <class Card>
bool CardQueries<Card>::IsReplaceable(const Card& card) {
    const CardPtr<Card> deckCard = BestInDeck(card.CardType());
    // Without a deck card of this type there is nothing to replace, and the answer is false.
    return deckCard && Beats(card, *deckCard);
}

template <class Card>
bool CardQueries<Card>::IsAnyReplaceable() {
    return std::ranges::any_of(OwnedCards<Card>(), [](const CardPtr<Card>& card) { return IsReplaceable(*card); });
}

template <class Card>
bool CardQueries<Card>::IsBest(const CardPtr<Card>& card) {
    // This compares pointers, not contents: a copy of the best card, or an equal card later in the
    // owned order, is not the best.
    return card && BestOfType(OwnedCards<Card>(), card->CardType()) == card;
}

template <class Card>
bool CardQueries<Card>::IsUpgradeable(const Card& card) {
    return CardProgressionRules::CanLevelUp(card.rarityType, card.level) &&
           CardLevelling<Card>::CanAfford(CurrentInventory(), FindLevelupCost(card.level + 1), card.CardType());
}

template <class Card>
bool CardQueries<Card>::IsAnyUpgradeable(CardScope scope) {
    // The scope limits which cards are asked, but `IsBest` still looks at all owned cards. A
    // collection card outranked by the deck's card of its type therefore does not count.
    return std::ranges::any_of(CardsIn<Card>(scope),
                               [](const CardPtr<Card>& card) { return IsUpgradeable(*card) && IsBest(card); });
}

template <class Card>
CardPtr<Card> CardQueries<Card>::LowestUpgradeable() {
    CardPtr<Card> lowest;
    for (const CardPtr<Card>& card : OwnedCards<Card>()) {
        // The level test comes first to spare the price lookup for cards that could not win. Among
        // equal levels the first upgradeable card stays.
        if ((!lowest || card->level < lowest->level) && IsUpgradeable(*card)) lowest = card;
    }
    return lowest;
}

template <class Card>
bool CardQueries<Card>::IsNew(Type type) {
    // Without the test for `None`, a claim that carries no type of this family would match a
    // question about `None`.
    return type != Type::None && std::ranges::any_of(CurrentProfile().newClaims, [&](const NewClaim& claim) {
               return claim.isNew && claim.*CardFamily<Card>::kClaimedType == type;
           });
}

template <class Card>
bool CardQueries<Card>::IsAnyNew() {
    return std::ranges::any_of(CurrentProfile().newClaims, [](const NewClaim& claim) {
        return claim.isNew && claim.*CardFamily<Card>::kClaimedType != Type::None;
    });
}

// The member bodies exist only in this file, so a further card type needs its own line here to
// link.
template class CardQueries<TurretItem>;
template class CardQueries<AbilityItem>;

} // namespace data
