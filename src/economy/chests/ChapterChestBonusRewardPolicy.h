#pragma once

#include "data/design/rewards/ChapterChestBonusConfig.h"
#include "data/rewards/Reward.h"
#include <functional>

namespace economy {

/// Turns the bonus configuration into the rewards that a chest won in a chapter can hold.
class ChapterChestBonusRewardPolicy {
public:
    /// Is given a chance in percent.
    using Roll = std::function<bool(float)>;

    /// Every possible bonus, each with its chance.
    static std::vector<Reward> GetPotentialRewards(const ChapterChestBonusConfig& config, ChestType chestType,
                                                   int chapterIndex);
    static std::vector<Reward> GetGuaranteedRewards(const ChapterChestBonusConfig& config, ChestType chestType,
                                                    int chapterIndex);
    /// Each bonus is rolled on its own.
    static std::vector<Reward> RollRewards(const ChapterChestBonusConfig& config, ChestType chestType, int chapterIndex,
                                           const Roll& rollSucceeds = RollSucceeds);
    static bool RollSucceeds(float chancePercent);
};

} // namespace economy
