/*
 * Advances a saved login record by one login or one claimed chest, and tells whether a reward is
 * waiting. A login opens a new unclaimed day. After both kinds of change the chest position is
 * worked out anew from the login total and the finished chest cycles.
 */
#include "features/rewards/login/LoginCalendar.h"

#include "data/design/rewards/RecurringRewards.h"
#include "foundation/math/Saturating.h"

namespace features {

LoginCalendar LoginCalendar::Shipped() {
    const RecurringRewards& design = RecurringRewards::Shipped();
    return {std::max(static_cast<int>(design.days.size()), 1),
            std::max(static_cast<int>(design.loginChests.size()), 1) * kDaysPerChest};
}

bool LoginCalendar::IsRewardAvailable(const DailyRewardStats& stats) {
    return !stats.IsLastDayClaimed || stats.CurrentChestInCycle >= stats.LastClaimedChestIndex + kDaysPerChest;
}

void LoginCalendar::CountLogin(DailyRewardStats& stats, DateTime now) const {
    CountUp(stats.TotalLogins);
    UpdateDayStatus(stats);
    UpdateChestStatus(stats);
    stats.NextDailyRewardTime = GetNextDayTime(now);
}

void LoginCalendar::CountClaimedChest(DailyRewardStats& stats) const {
    if (stats.LastClaimedChestIndex < ChestCycleSize - kDaysPerChest) {
        stats.LastClaimedChestIndex += kDaysPerChest;
    } else {
        ++stats.LastChestCycle;
        stats.LastClaimedChestIndex = 0;
    }
    UpdateChestStatus(stats);
}

void LoginCalendar::UpdateDayStatus(DailyRewardStats& stats) const {
    stats.IsLastDayClaimed = false;
    // Counts from 1: with a cycle of 7, login 7 is day 7 and login 8 is day 1.
    stats.CurrentDayInCycle = (stats.TotalLogins - 1) % DailyCycleSize + 1;
}

void LoginCalendar::UpdateChestStatus(DailyRewardStats& stats) const {
    if (stats.TotalLogins % ChestCycleSize != 0 && stats.LastClaimedChestIndex >= ChestCycleSize) {
        stats.LastClaimedChestIndex = 0;
        ++stats.LastChestCycle;
    }
    // Not wrapped at the cycle's end, so that unclaimed chests stay open: with a cycle of 8 and 11
    // logins the position is 11 until the fourth chest is claimed, then 11 - 8 = 3.
    stats.CurrentChestInCycle = stats.TotalLogins - stats.LastChestCycle * ChestCycleSize;
}

} // namespace features
