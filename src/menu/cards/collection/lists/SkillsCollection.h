/*
 * Keeps a sorted vector of unlocked ability view data beside the list that displays it, and lends
 * it out by const reference, which lasts only as long as the collection.
 */
#pragma once

#include "menu/cards/collection/lists/CardOrder.h"
#include "menu/cards/collection/lists/CardsCollection.h"

namespace menu {

struct ItemViewData;

/// The abilities section of the collection.
class SkillsCollection : public CardsCollection {
public:
    void Show(const ItemViewData& data, CollectionTabType sortMode);
    const std::vector<UnlockedSkillViewData>& SortedSkills() const { return sortedSkills; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<UnlockedSkillViewData> sortedSkills;
};

} // namespace menu
