#include "menu/cards/merge/MergeLists.h"

#include "data/AppData.h"
#include "data/cards/CardList.h"
#include "data/design/cards/CardProgressionRules.h"
#include "menu/cards/CardFacts.h"

#include <map>

namespace menu {
namespace {

using Rules = CardProgressionRules;

template <class Card>
using Group = std::pair<typename Card::Type, RarityType>;

template <class Card>
Group<Card> GroupOf(const CardPtr<Card>& card) {
    return {card->CardType(), card->rarityType};
}

template <class Card>
struct GroupFacts {
    int count = 0;
    /// The first one of the highest level.
    CardPtr<Card> best;
};

template <class Card>
std::map<Group<Card>, GroupFacts<Card>> DescribeGroups(const Cards<Card>& cards) {
    std::map<Group<Card>, GroupFacts<Card>> groups;
    for (const CardPtr<Card>& card : cards) {
        GroupFacts<Card>& group = groups[GroupOf(card)];
        ++group.count;
        if (!group.best || card->level > group.best->level) group.best = card;
    }
    return groups;
}

} // namespace

template <class Card>
Cards<Card> SortForMerging(Cards<Card> cards) {
    std::erase_if(cards, [](const CardPtr<Card>& card) {
        return !card || !FindCardFacts(*card) || !Rules::IsPlayableRank(card->rarityType);
    });
    const auto groups = DescribeGroups(cards);
    std::ranges::stable_sort(cards, {}, [&](const CardPtr<Card>& card) {
        const RarityType rank = card->rarityType;
        const GroupFacts<Card>& group = groups.at(GroupOf(card));
        const bool mergeable = Rules::CanRankUp(rank) && group.count >= Rules::GetRequiredCardCount(rank);
        return std::tuple(!mergeable, -static_cast<int>(rank), card->CardType(), card != group.best, card->level);
    });
    return cards;
}

template <class Card>
Cards<Card> SurvivorsOfMergeAll(const Cards<Card>& made, const Cards<Card>& owned) {
    Cards<Card> rest = owned;
    Cards<Card> survivors;
    for (const CardPtr<Card>& card : made) {
        const CardPtr<Card> record = FindEqualCard(rest, *card);
        if (!record) continue; // It has gone on to merge.
        std::erase(rest, record);
        survivors.push_back(card);
    }
    std::ranges::stable_sort(survivors, {}, [&](const CardPtr<Card>& card) {
        return std::pair(std::ranges::find(made, card->CardType(), &Card::CardType),
                         std::ranges::find(made, GroupOf(card), GroupOf<Card>));
    });
    return survivors;
}

template Cards<TurretItem> SortForMerging(Cards<TurretItem>);
template Cards<AbilityItem> SortForMerging(Cards<AbilityItem>);
template Cards<TurretItem> SurvivorsOfMergeAll(const Cards<TurretItem>&, const Cards<TurretItem>&);
template Cards<AbilityItem> SurvivorsOfMergeAll(const Cards<AbilityItem>&, const Cards<AbilityItem>&);

} // namespace menu
