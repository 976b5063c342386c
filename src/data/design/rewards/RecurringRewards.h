#pragma once

#include "data/enums/CurrencyType.h"
#include "data/rewards/DataRewardResult.h"
#include "engine/assets/Asset.h"

namespace data {

struct DailyRewardData {
    RewardType Type = RewardType::None;
    CurrencyType currency = CurrencyType::None;
    int Amount = 0;
    FIELDS(Type, currency, Amount)
};

/// What one day of the login calendar pays.
struct DailyRewardConfig {
    std::vector<DailyRewardData> Rewards;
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
