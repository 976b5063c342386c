#pragma once

#include "data/rewards/DataRewardResult.h"
#include "engine/assets/Asset.h"
#include "menu/shell/MenuViewData.h"

namespace data {

/// What one day of the login calendar pays.
struct DailyRewardConfig {
    std::vector<menu::DailyRewardData> Rewards;
    FIELDS(Rewards)
};

/// The login calendar, and the contents of the chests above it and above the quests, in the order of showing.
struct RecurringRewards {
    std::vector<DailyRewardConfig> days;
    std::vector<DataRewardResult> loginChests, dailyChests, weeklyChests;
    FIELDS(days, loginChests, dailyChests, weeklyChests)

    static const RecurringRewards& Shipped() { return *Asset<RecurringRewards>("design/rewards/RecurringRewards"); }
};

} // namespace data
