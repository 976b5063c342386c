#pragma once

#include "data/cards/views/OwnedCardViewData.h"
#include "data/design/menus/MenuResources.h"
#include "data/records/CardItems.h"
#include "foundation/ui/ScreenData.h"

namespace data {

// What the collection's screens hand to their views, to draw one entry.

struct TowerToUnlockViewData : ScreenData {
    Color rarityColor = Color::Clear();
    Color classColor = Color::Clear();
    Sprite classSprite;
    Sprite classBackground;
    Sprite towerSprite;
    TurretItemPtr turretItem;
};

struct SkillToUnlockViewData : ScreenData {
    Color rarityColor = Color::Clear();
    Color classColor = Color::Clear();
    Sprite classBackground;
    Sprite classSprite;
    Sprite skillSprite;
    AbilityItemPtr abilityItem;
};

struct TowersResourceViewData : ScreenData {
    data::BlueprintItem BlueprintItem;
};

struct SkillsResourceViewData : ScreenData {
    Color rarityColor = Color::Clear();
    Sprite skill;
    GreenBlueprintItem greenBlueprintItem;
};

struct ItemsResourceViewData : ScreenData {
    ItemData itemData;
    /// The amount held.
    int64_t number = 0;
};

struct JokerItemViewData : ScreenData {
    Color rarityColor = Color::Clear();
    Sprite item;
    std::string number;
};

struct HeroViewData : ScreenData {
    Sprite hero;
};

/// Spare: a tower to take apart, and what that gives.
struct DisassembleTurretData : ScreenData {
    TurretItemPtr TurretItem;
    std::vector<int> SumOfCostAndBluePrint;
};

} // namespace data
