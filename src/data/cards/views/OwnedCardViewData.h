#pragma once

#include "data/records/CardItems.h"
#include "engine/render/Sprite.h"
#include "foundation/ui/ScreenData.h"

namespace data {

/// What the view of an owned turret card shows.
struct UnlockedTowerViewData : ScreenData {
    Color RarityColor;
    Color ClassColor;
    Sprite ClassIcon;
    Sprite ClassBackground;
    Sprite Tower;
    TurretItemPtr TurretItem;
    bool ShowLevelUp = false;
    std::optional<bool> IsReplaceable;
    std::optional<bool> IsBest;
};

/// What the view of an owned ability card shows.
struct UnlockedSkillViewData : ScreenData {
    Color RarityColor;
    Sprite ClassIcon;
    Sprite ClassBackground;
    Sprite Skill;
    AbilityItemPtr AbilityItem;
    bool ShowLevelUp = false;
    std::optional<bool> IsReplaceable;
    std::optional<bool> IsBest;
};

/// The two cards of a transfer: either the turret pair or the skill pair is set.
struct TransferTurretAndSkillData {
    std::optional<UnlockedTowerViewData> LowerRankTurretData = {};
    std::optional<UnlockedTowerViewData> HigherRankTurretData = {};
    std::optional<UnlockedSkillViewData> LowerRankSkillData = {};
    std::optional<UnlockedSkillViewData> HigherRankSkillData = {};
};

/// A card with its colours and pictures from the design data; what has no definition stays blank.
UnlockedTowerViewData MakeViewData(const TurretItemPtr& card);
UnlockedSkillViewData MakeViewData(const AbilityItemPtr& card);

} // namespace data
