#pragma once

#include "data/design/FindBy.h"
#include "data/design/rewards/ChapterChestBonusConfig.h"
#include "data/rewards/Reward.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace data {

/// The definition of one kind of chest.
struct ChestData {
    /// A text key.
    std::string chestName;
    ChestType chestType = ChestType::None;
    /// Hours.
    int unlockTime = 0;
    int gemCost = 0;
    Sprite chestIcon;
    Sprite chestOpenIcon;
    /// The chest holds `multiplier` coins for each chapter, plus `additionalValue`.
    int additionalValue = 0;
    int multiplier = 0;
    /// The counts of both kinds of print grow from this.
    int blueprintCount = 0;
    /// The kinds of content; the amounts come from the fields above.
    std::vector<Reward> chestRewards;
    float scaleMultiplier = 1.0f;
    FIELDS(chestName, chestType, unlockTime, gemCost, chestIcon, chestOpenIcon, additionalValue, multiplier,
           blueprintCount, chestRewards, scaleMultiplier)
};

struct ChestResources {
    std::vector<ChestData> chestDatas;
    ChapterChestBonusConfig chapterChestBonusConfig;
    FIELDS(chestDatas, chapterChestBonusConfig)

    const ChestData* Get(ChestType type) const { return FindBy(chestDatas, &ChestData::chestType, type); }
};

/// The medal goals of the daily and weekly quest chests.
struct DailyRewardChestData {
    std::vector<int> dailyChestGoalNumber;
    std::vector<int> weeklyChestGoalNumber;
    FIELDS(dailyChestGoalNumber, weeklyChestGoalNumber)
};

} // namespace data
