#pragma once

#include "data/records/CardItems.h"

namespace data {

/// The part of an unfinished run's save that lets a resumed battle neither repeat nor lose rewards.
struct SavedRunRewards {
    int chapterFullCoinReward = 0;
    /// The coins collected before the wave that the run starts with.
    float currentCoinReward = 0;
    int chapterFullBlueprintReward = 0;
    int chapterFullGreenprintReward = 0;
    /// False in runs saved before prints dropped during the battle.
    bool inGamePrintRewardsInitialized = false;
    std::vector<BlueprintItem> earnedBlueprintRewards;
    std::vector<GreenBlueprintItem> earnedGreenprintRewards;
    std::vector<int> earnedBlueprintRewardsPerWave;
    std::vector<int> earnedGreenprintRewardsPerWave;
};

} // namespace data
