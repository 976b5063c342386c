#pragma once

#include "foundation/Prelude.h"
#include <optional>

namespace data {

struct RewardsDto {
    int gem = 0;
    int coin = 0;
    FIELDS(gem, coin)
};

/// The remote value "initial_reward".
struct InitialRewardDto {
    RewardsDto initial_reward;
    FIELDS(initial_reward)
};

/// A new player's starting grant. Only the gems are paid.
struct InitialRewardSo {
    int gem = 0;
    int coin = 0;
    FIELDS(gem, coin)

    void SetData(const InitialRewardDto& data) { *this = {data.initial_reward.gem, data.initial_reward.coin}; }
};

struct TutorialRewardEntryDto {
    /// The name of a `RewardType`.
    std::string type;
    /// For prints, the name of a `TurretType` or `AbilityType`.
    std::string itemId;
    int amount = 0;
    FIELDS(type, itemId, amount)
};

using TutorialRewardEntries = std::vector<TutorialRewardEntryDto>;

struct TutorialRewardBundleDto {
    std::string configId;
    /// Left out, the built-in entries hold.
    std::optional<TutorialRewardEntries> rewards;
    FIELDS(configId, rewards)
};

/// The remote value "tutorial_rewards".
struct TutorialRewardsDto {
    int schemaVersion = 1;
    TutorialRewardBundleDto completion{"tutorial_completion_v1", std::nullopt};
    TutorialRewardBundleDto chest{"tutorial_chest_v1", std::nullopt};
    FIELDS(schemaVersion, completion, chest)
};

/// What the tutorial battle drops, and what its chest holds.
struct TutorialRewardConfig {
    TutorialRewardsDto config;
    FIELDS(config)

    TutorialRewardEntries Completion() const;
    TutorialRewardEntries Chest() const;
    void SetData(const TutorialRewardsDto& data);
    void SetDefaultData() { config = {}; }
};

} // namespace data
