#pragma once

#include "data/quests/QuestPeriods.h"
#include "data/records/QuestRecords.h"

namespace features {

/// The arithmetic of the login days and their chests, on a saved record.
struct LoginCalendar {
    /// There is a chest on every second login day.
    static constexpr int kDaysPerChest = 2;

    int DailyCycleSize = 1;
    int ChestCycleSize = kDaysPerChest;

    static LoginCalendar Shipped();
    static DateTime GetNextDayTime(DateTime now) { return QuestPeriods::GetNextDayTime(now); }
    static DateTime GetNextWeekTime(DateTime now) { return QuestPeriods::GetNextWeekTime(now); }
    static bool IsRewardAvailable(const DailyRewardStats& stats);

    void CountLogin(DailyRewardStats& stats, DateTime now) const;
    void CountClaimedChest(DailyRewardStats& stats) const;

private:
    void UpdateDayStatus(DailyRewardStats& stats) const;
    void UpdateChestStatus(DailyRewardStats& stats) const;
};

} // namespace features
