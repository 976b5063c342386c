#include "menu/cards/merge/MergeSelection.h"

#include "data/design/cards/CardProgressionRules.h"

#include <algorithm>

namespace menu {

using Rules = CardProgressionRules;

template <class Card>
Cards<Card> MergeSelection<Card>::Ingredients() const {
    return cards.empty() ? cards : Cards<Card>(cards.begin() + 1, cards.end());
}

template <class Card>
bool MergeSelection<Card>::Holds(const CardPtr<Card>& card) const {
    return std::ranges::find(cards, card) != cards.end();
}

template <class Card>
bool MergeSelection<Card>::Matches(const Card& card) const {
    return cards.empty() || HaveSameTypeAndRank(*First(), card);
}

template <class Card>
bool MergeSelection<Card>::IsComplete() const {
    return !cards.empty() && Rules::IsMergeSelectionComplete(First()->rarityType, Count());
}

template <class Card>
std::optional<RarityType> MergeSelection<Card>::UsableJokerRank() const {
    if (cards.empty() || IsComplete()) return std::nullopt;
    const RarityType rank = First()->rarityType;
    if (jokers >= Rules::GetMaximumCardJokers(rank)) return std::nullopt;
    return rank;
}

template <class Card>
void MergeSelection<Card>::Add(const CardPtr<Card>& card) {
    const bool isBest = cards.empty() || card->level > First()->level;
    cards.insert(isBest ? cards.begin() : cards.end(), card);
}

template class MergeSelection<TurretItem>;
template class MergeSelection<AbilityItem>;

} // namespace menu
