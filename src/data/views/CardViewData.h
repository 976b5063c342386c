/*
 * Bundles the colours, sprites and items with which a view draws one tower, skill, resource or
 * hero. Apart from `TransferTurretAndSkillData`, which combines two filled records, each struct
 * derives from `menu::ScreenData`. Colours start out clear and flags false until the record is
 * filled.
 */
#pragma once

#include "data/cards/CardItems.h"
#include "data/design/menus/MenuResources.h"
#include "menu/shell/ScreenData.h"

namespace menu {
// Declared here without its header, as the pop-up is held only through a `Ref`.
class TurretInfoPopUp;
}

namespace data {

// What the collection's screens hand to their views, to draw one entry.

struct UnlockedTowerViewData : menu::ScreenData {
    Color RarityColor = Color::Clear();
    Color ClassColor = Color::Clear();
    Sprite ClassIcon;
    Sprite ClassBackground;
    Sprite Tower;
    TurretItemPtr TurretItem;
    Ref<menu::TurretInfoPopUp> TurretInfoPopUp;
    bool ShowLevelUp = false;
    // Unset differs from false: whoever fills the record can leave this question, and the next,
    // open.
    std::optional<bool> IsReplaceable;
    std::optional<bool> IsBest;
};

// Unlike the record for towers, it has no class colour and no pop-up.
struct UnlockedSkillViewData : menu::ScreenData {
    Color RarityColor = Color::Clear();
    Sprite ClassIcon;
    Sprite ClassBackground;
    Sprite Skill;
    AbilityItemPtr AbilityItem;
    bool ShowLevelUp = false;
    std::optional<bool> IsReplaceable;
    std::optional<bool> IsBest;
};

struct TowerToUnlockViewData : menu::ScreenData {
    Color rarityColor = Color::Clear();
    Color classColor = Color::Clear();
    Sprite classSprite;
    Sprite classBackground;
    Sprite towerSprite;
    TurretItemPtr turretItem;
};

struct SkillToUnlockViewData : menu::ScreenData {
    Color rarityColor = Color::Clear();
    Color classColor = Color::Clear();
    Sprite classBackground;
    Sprite classSprite;
    Sprite skillSprite;
    AbilityItemPtr abilityItem;
};

struct TowersResourceViewData : menu::ScreenData {
    // The type is written with its namespace because the member has the same name, which would
    // otherwise change its meaning inside the struct.
    data::BlueprintItem BlueprintItem;
};

struct SkillsResourceViewData : menu::ScreenData {
    Color rarityColor = Color::Clear();
    Sprite skill;
    GreenBlueprintItem greenBlueprintItem;
};

struct ItemsResourceViewData : menu::ScreenData {
    ItemData itemData;
    /// The amount held.
    int64_t number = 0;
};

struct JokerItemViewData : menu::ScreenData {
    Color rarityColor = Color::Clear();
    Sprite item;
    // A text, unlike the number in `ItemsResourceViewData`, so whoever fills it settles the
    // format.
    std::string number;
};

struct HeroViewData : menu::ScreenData {
    Sprite hero;
};

struct DisassembleTurretData : menu::ScreenData {
    TurretItemPtr TurretItem;
    std::vector<int> SumOfCostAndBluePrint;
};

/// The two towers, or the two abilities, of a level transfer.
struct TransferTurretAndSkillData {
    // All four are optional, so that a transfer between towers can leave the abilities empty, and
    // the other way round.
    std::optional<UnlockedTowerViewData> LowerRankTurretData;
    std::optional<UnlockedTowerViewData> HigherRankTurretData;
    std::optional<UnlockedSkillViewData> LowerRankSkillData;
    std::optional<UnlockedSkillViewData> HigherRankSkillData;
};

} // namespace data
