#pragma once

#include "data/design/cards/ItemDefinitions.h"
#include "foundation/Prelude.h"

namespace data {

/// One category of battle cards.
struct DeckData {
    std::string deckItemCategory;
    DeckItemType itemType = DeckItemType::None;
    std::vector<std::shared_ptr<BaseItemData>> items;
};

/// Every card that a battle can offer, upgrades aside.
struct DeckItemResources {
    std::vector<std::shared_ptr<TurretItemData>> turrets;
    std::vector<std::shared_ptr<RoadItemData>> roads;
    std::vector<std::shared_ptr<MiscItemData>> miscs;
    std::shared_ptr<SwapItemData> swap;
    std::shared_ptr<MoveItemData> move;
    std::shared_ptr<ExtraRangeItemData> extraRange;
    FIELDS(turrets, roads, miscs, swap, move, extraRange)

    /// The same cards by category, without the empty categories.
    std::vector<DeckData> DeckItemDatas() const;
    /// A tower, then two other cards of any category. Throws when there is no tower.
    std::vector<std::shared_ptr<BaseItemData>> GetThreeRandomItems() const;
};

struct TurretIconData {
    TurretType turretType = TurretType::None;
    /// One picture for each in-battle level.
    std::vector<Sprite> icons;
    FIELDS(turretType, icons)
};

struct TurretIconResources {
    std::vector<TurretIconData> turretIcons;
    FIELDS(turretIcons)
};

} // namespace data
