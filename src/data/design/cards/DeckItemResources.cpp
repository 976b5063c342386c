/*
 * Sorts the battle's cards into categories and draws an offer from them. The categories are
 * rebuilt on each call, so a change to the card lists shows in the next offer, and the results
 * share the card definitions instead of copying them.
 */
#include "data/design/cards/DeckItemResources.h"

#include "data/design/FindBy.h"
#include "foundation/math/DrawOne.h"

#include <algorithm>

namespace data {

namespace {

constexpr size_t kCardsInAnOffer = 3;

} // namespace

std::vector<DeckData> DeckItemResources::DeckItemDatas() const {
    std::vector<DeckData> categories{
        {"Turrets", DeckItemType::Turret, {turrets.begin(), turrets.end()}},
        {"Roads", DeckItemType::Road, {roads.begin(), roads.end()}},
        {"Fields", DeckItemType::ExtraField, {miscs.begin(), miscs.end()}},
        {"Switch", DeckItemType::Switch, {swap}},
        {"Move", DeckItemType::Move, {move}},
        {"Range", DeckItemType::ExtraRange, {extraRange}},
    };
    // Must come before the empty categories are dropped: an unset swap, move or extraRange leaves
    // a category that holds one null.
    for (DeckData& category : categories)
        std::erase(category.items, nullptr);
    std::erase_if(categories, [](const DeckData& category) { return category.items.empty(); });
    return categories;
}

std::vector<std::shared_ptr<BaseItemData>> DeckItemResources::GetThreeRandomItems() const {
    const std::vector<DeckData> categories = DeckItemDatas();
    const DeckData* towers = FindBy(categories, &DeckData::itemType, DeckItemType::Turret);
    if (!towers) throw std::runtime_error("No turret found in the available deck data.");

    size_t cardCount = 0;
    for (const DeckData& category : categories)
        cardCount += category.items.size();
    std::vector<std::shared_ptr<BaseItemData>> chosen{DrawOne(towers->items)};
    // The cap lets the loop end when fewer cards exist than an offer holds: two different cards
    // give an offer of two.
    while (chosen.size() < std::min(kCardsInAnOffer, cardCount)) {
        // Picks the category before the card, so a lone Switch card competes with the Turrets
        // category as a whole, not with each tower. A repeated card is dropped and drawn again.
        const auto item = DrawOne(DrawOne(categories).items);
        if (std::ranges::find(chosen, item) == chosen.end()) chosen.push_back(item);
    }
    return chosen;
}

} // namespace data
