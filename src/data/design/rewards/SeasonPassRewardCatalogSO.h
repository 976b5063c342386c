#pragma once

#include "data/enums/ChestType.h"
#include "data/enums/RewardType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

ENUM(SeasonPassRewardGrantMode, StandardReward = 0, Chest = 1)

/// What one reward id of the season's table stands for.
struct SeasonPassRewardDefinition {
    std::string id;
    SeasonPassRewardGrantMode grantMode = SeasonPassRewardGrantMode::StandardReward;
    RewardType rewardType = RewardType::None;
    ChestType chestType = ChestType::None;
    /// Over how many card types prints are spread.
    int typeLimit = 3;
    Sprite iconOverride;
    /// Higher values are listed first.
    int presentationPriority = 0;
    std::string designerNote;
    FIELDS(id, grantMode, rewardType, chestType, typeLimit, iconOverride, presentationPriority, designerNote)

    std::string NormalizedId() const;
    int TypeLimit() const { return std::max(typeLimit, 1); }
    bool IsChest() const { return grantMode == SeasonPassRewardGrantMode::Chest; }
};

/// Turns the reward ids of the season's table into rewards that can be granted.
struct SeasonPassRewardCatalogSO {
    static std::vector<SeasonPassRewardDefinition> CreateProjectDefaults();
    static bool IsSupportedStandardReward(RewardType rewardType);

    std::vector<SeasonPassRewardDefinition> rewards = CreateProjectDefaults();
    FIELDS(rewards)

    /// The first entry of that id, however it is spelled; null for an unknown or blank one.
    const SeasonPassRewardDefinition* TryResolve(std::string_view rewardId) const;
    std::vector<std::string> GetValidationErrors() const;

private:
    /// Positions in `rewards`, built on first use.
    mutable std::map<std::string, size_t> rewardById;
};

} // namespace data
