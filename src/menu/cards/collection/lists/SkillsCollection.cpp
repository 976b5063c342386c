/*
 * Fills the four blocks of the abilities section from the collection's data and the player's
 * inventory. Show sorts the owned abilities and keeps the result, the two helpers build the
 * entries for prints and locked cards, and Fill hands each list to its grid. The joker row gets
 * its stacks straight from the inventory. While enabled, the component also refreshes the owned
 * cards' grid whenever an ability is marked as seen.
 */
#include "menu/cards/collection/lists/SkillsCollection.h"

#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "data/cards/decks/CardOperations.h"
#include "menu/cards/collection/CollectionViewData.h"
#include "menu/cards/collection/lists/JokerRow.h"
#include "menu/cards/collection/views/LockedCardViews.h"
#include "menu/cards/collection/views/PrintViews.h"
#include "menu/cards/collection/views/UnlockedSkillView.h"

namespace menu {

REGISTER_COMPONENT(SkillsCollection)

namespace {

std::vector<SkillsResourceViewData> PrintEntries() {
    std::vector<SkillsResourceViewData> entries;
    for (const GreenBlueprintItem& stack : CurrentInventory().playerGreenBlueprints->greenBlueprints)
        entries.emplace_back().greenBlueprintItem = stack;
    return entries;
}

// Takes colours and sprites from the same kind of view data as the owned cards. The sort mode is
// not applied to these entries.
std::vector<SkillToUnlockViewData> LockedEntries(const Cards<AbilityItem>& cards) {
    std::vector<SkillToUnlockViewData> entries;
    for (const UnlockedSkillViewData& look : MakeViewDataList(cards)) {
        SkillToUnlockViewData& entry = entries.emplace_back();
        entry.rarityColor = look.RarityColor;
        entry.classSprite = look.ClassIcon;
        entry.classBackground = look.ClassBackground;
        entry.skillSprite = look.Skill;
        entry.abilityItem = look.AbilityItem;
    }
    return entries;
}

} // namespace

void SkillsCollection::Show(const ItemViewData& data, CollectionTabType sortMode) {
    sortedSkills = SortCollection(data.AbilityItems, sortMode);
    // Fill takes the list by value, so the grid works on its own copy and sortedSkills stays
    // intact.
    Fill<UnlockedSkillView>(unlockedGrid, unlockedTemplate, sortedSkills);
    const JokerInventory& stock = *CurrentInventory().jokerInventory;
    jokers->Show(stock.abilityCards, stock.jokerGreenprints);
    Fill<SkillsResourceView>(resourceGrid, resourceTemplate, PrintEntries());
    Fill<SkillToUnlockView>(toUnlockGrid, toUnlockTemplate, LockedEntries(data.ToBeFoundAbilityItems));
    // Comes last because Fill shows or hides whole blocks, which can move the grids below them.
    RefreshVirtualizedViews();
}

void SkillsCollection::OnEnabled() {
    CardOperations::AbilityMarkedAsSeen.Subscribe(this, [this] { RefreshBadges(); });
}

// A hidden section misses cards marked as seen; CollectionManager::ActivateSection refreshes its
// grids when it is opened again.
void SkillsCollection::OnDisabled() {
    CardOperations::AbilityMarkedAsSeen.Unsubscribe(this);
}

} // namespace menu
