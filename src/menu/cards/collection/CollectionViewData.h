#pragma once

#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/menus/MenuResources.h"
#include "data/records/CardItems.h"
#include "foundation/ui/ScreenData.h"

#include <map>

namespace menu {

/// The definitions of the current deck's cards, in deck order.
struct DeckViewData : ScreenData {
    std::vector<std::shared_ptr<TurretItemData>> DeckData;
    std::vector<const data::AbilityData*> AbilityData;
};

/// What the card lists and the merge screens show. A list of cards is followed by that of their definitions.
struct ItemViewData : ScreenData {
    std::map<CurrencyType, int64_t> ItemBalances;
    std::vector<data::ItemData> ItemData;
    Cards<TurretItem> TurretItems;
    std::vector<std::shared_ptr<TurretItemData>> TowerData;
    Cards<AbilityItem> AbilityItems;
    std::vector<const data::AbilityData*> AbilityData;
    Cards<TurretItem> ToBeFoundTurretItems;
    std::vector<std::shared_ptr<TurretItemData>> ToBeFoundTurretData;
    Cards<AbilityItem> ToBeFoundAbilityItems;
    std::vector<const data::AbilityData*> ToBeFoundAbilityData;
};

} // namespace menu
