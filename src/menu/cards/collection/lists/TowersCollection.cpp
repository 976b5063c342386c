/*
 * Fills the towers section from one ItemViewData: the owned towers in the chosen order, the
 * jokers, the blueprint stacks and the towers still to be found. The sorted vector stays in a
 * member, so SortedTowers hands out the same order that the grid was filled with. While enabled,
 * the section also refreshes its badges whenever a turret is marked as seen.
 */
#include "menu/cards/collection/lists/TowersCollection.h"

#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "data/cards/decks/CardOperations.h"
#include "menu/cards/collection/CollectionViewData.h"
#include "menu/cards/collection/lists/JokerRow.h"
#include "menu/cards/collection/views/LockedCardViews.h"
#include "menu/cards/collection/views/PrintViews.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"

namespace menu {

REGISTER_COMPONENT(TowersCollection)

namespace {

std::vector<TowersResourceViewData> PrintEntries() {
    std::vector<TowersResourceViewData> entries;
    for (const BlueprintItem& stack : CurrentInventory().playerTurretBlueprints->blueprints)
        entries.emplace_back().BlueprintItem = stack;
    return entries;
}

std::vector<TowerToUnlockViewData> LockedEntries(const Cards<TurretItem>& cards) {
    std::vector<TowerToUnlockViewData> entries;
    // MakeViewDataList drops cards without a class icon or rarity data, so there can be fewer
    // entries than cards.
    for (const UnlockedTowerViewData& look : MakeViewDataList(cards)) {
        TowerToUnlockViewData& entry = entries.emplace_back();
        entry.rarityColor = look.RarityColor;
        entry.classColor = look.ClassColor;
        entry.classSprite = look.ClassIcon;
        entry.classBackground = look.ClassBackground;
        entry.towerSprite = look.Tower;
        entry.turretItem = look.TurretItem;
    }
    return entries;
}

} // namespace

void TowersCollection::Show(const ItemViewData& data, CollectionTabType sortMode) {
    sortedTowers = SortCollection(data.TurretItems, sortMode);
    Fill<UnlockedTowerView>(unlockedGrid, unlockedTemplate, sortedTowers);
    const JokerInventory& stock = *CurrentInventory().jokerInventory;
    jokers->Show(stock.turretCards, stock.jokerBlueprints);
    Fill<TowersResourceView>(resourceGrid, resourceTemplate, PrintEntries());
    Fill<TowerToUnlockView>(toUnlockGrid, toUnlockTemplate, LockedEntries(data.ToBeFoundTurretItems));
    // Comes last, once the grids have their new contents.
    RefreshVirtualizedViews();
}

void TowersCollection::OnEnabled() {
    CardOperations::TurretMarkedAsSeen.Subscribe(this, [this] { RefreshBadges(); });
}

void TowersCollection::OnDisabled() {
    // The handler captures this, so it must not outlive the enabled state; the same pointer is the
    // key that removes it.
    CardOperations::TurretMarkedAsSeen.Unsubscribe(this);
}

} // namespace menu
