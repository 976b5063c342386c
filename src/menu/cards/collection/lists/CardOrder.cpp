/*
 * Turns cards into view data in display order. SortCollection finds the best card of each type,
 * flags each view and sends it to a head or a tail list; the head is sorted by the chosen mode,
 * the tail by rarity and then appended in reverse. SortKey expresses a mode as three numbers, so
 * one stable sort serves both lists.
 */
#include "menu/cards/collection/lists/CardOrder.h"

#include "data/cards/decks/CardQueries.h"

#include <algorithm>
#include <map>

namespace menu {

namespace {

// Arrays compare entry by entry in ascending order, so a negated entry sorts from high to low. In
// Level mode, level 5 with rank 2 gives {-5, -2, type} and comes before level 5 with rank 1, {-5,
// -1, type}. None is treated like Rarity.
template <class Card>
std::array<int, 3> SortKey(const Card& card, CollectionTabType mode) {
    const int type = static_cast<int>(card.CardType());
    const int rank = static_cast<int>(card.rarityType);
    if (mode == CollectionTabType::Type) return {type, -rank, -card.level};
    if (mode == CollectionTabType::Level) return {-card.level, -rank, type};
    return {-rank, type, -card.level};
}

template <class ViewData>
void Sort(std::vector<ViewData>& views, CollectionTabType mode) {
    std::ranges::stable_sort(views, {}, [mode](const ViewData& view) { return SortKey(*CardOf(view), mode); });
}

template <class Card>
std::map<typename Card::Type, CardPtr<Card>> BestOfEachType(const Cards<Card>& cards) {
    std::map<typename Card::Type, CardPtr<Card>> best;
    for (const CardPtr<Card>& card : cards) {
        // For a type met for the first time, this inserts a null entry, which the test below
        // replaces.
        CardPtr<Card>& held = best[card->CardType()];
        // Rarity outweighs level, and on a tie the card found first stays.
        if (!held || std::pair(card->rarityType, card->level) > std::pair(held->rarityType, held->level)) held = card;
    }
    return best;
}

} // namespace

template <class Card>
std::vector<ViewDataOf<Card>> SortCollection(const Cards<Card>& cards, CollectionTabType mode) {
    const auto best = BestOfEachType(cards);
    std::vector<ViewDataOf<Card>> head;
    std::vector<ViewDataOf<Card>> tail;
    for (ViewDataOf<Card>& view : MakeViewDataList(cards)) {
        const CardPtr<Card>& card = CardOf(view);
        // Compares the pointers, not the values: of two equally good cards, only the one held in
        // the map is marked.
        view.IsBest = best.at(card->CardType()) == card;
        view.IsReplaceable = CardQueries<Card>::IsReplaceable(*card);
        (*view.IsReplaceable ? tail : head).push_back(view);
    }
    Sort(head, mode);
    Sort(tail, CollectionTabType::Rarity);
    // Tail ranks sorted as 3, 2, 1 are appended as 1, 2, 3, so the rarest replaceable card closes
    // the list.
    head.insert(head.end(), tail.rbegin(), tail.rend());
    return head;
}

// The template's body is in this source file, so each card type used elsewhere needs its
// instantiation here.
template std::vector<UnlockedTowerViewData> SortCollection(const Cards<TurretItem>&, CollectionTabType);
template std::vector<UnlockedSkillViewData> SortCollection(const Cards<AbilityItem>&, CollectionTabType);

} // namespace menu
