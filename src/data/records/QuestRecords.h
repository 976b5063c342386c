#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/Prelude.h"

namespace data {

/// The counters of one `QuestDataType`, which `DataType` names.
struct CollectedDataObject {
    std::string DataType;
    std::map<std::string, int> Data;

    FIELDS(DataType, Data)
};

/// The counters of one place, for each collected period.
struct CollectionDataSource {
    std::vector<CollectedDataObject> DailyData;
    std::vector<CollectedDataObject> WeeklyData;
    std::vector<CollectedDataObject> LifetimeData;

    FIELDS(DailyData, WeeklyData, LifetimeData)
};

struct QuestsCollectionData {
    CollectionDataSource ShopResources;
    CollectionDataSource GameResources;
    CollectionDataSource OtherResources;
    /// When the day's and the week's counters were last emptied.
    DateTime DailySince;
    DateTime WeeklySince;

    FIELDS(ShopResources, GameResources, OtherResources, DailySince, WeeklySince)
};

/// The medals of the daily and weekly quests, and the medal chests claimed with them.
struct QuestResourcesDTO {
    int DailyMedal = 0;
    int WeeklyMedal = 0;
    int LastCollectedDailyChest = 0;
    int LastCollectedWeeklyChest = 0;
    std::vector<int> ClaimedDailyChests;
    std::vector<int> ClaimedWeeklyChests;

    FIELDS(DailyMedal, WeeklyMedal, LastCollectedDailyChest, LastCollectedWeeklyChest, ClaimedDailyChests,
           ClaimedWeeklyChests)
};

/// The state of the login rewards.
struct DailyRewardStats {
    DateTime NextDailyRewardTime;
    DateTime NextWeekTime;
    int TotalLogins = 0;
    bool IsLastDayClaimed = false;
    int CurrentDayInCycle = 0;
    int LastClaimedChestIndex = 0;
    int LastChestCycle = 0;
    int CurrentChestInCycle = 0;

    FIELDS(NextDailyRewardTime, NextWeekTime, TotalLogins, IsLastDayClaimed, CurrentDayInCycle, LastClaimedChestIndex,
           LastChestCycle, CurrentChestInCycle)
};

/// What one battle has counted for the quests so far. It is kept in the save of an unfinished run.
struct InGameQuestDataModel {
    std::map<std::string, int> KilledEnemies;
    std::map<std::string, int> KilledBosses;
    std::map<std::string, int> PlacedTowers;
    std::map<std::string, int> UseAbility;
    int UseRefreshButton = 0;

    FIELDS(KilledEnemies, KilledBosses, PlacedTowers, UseAbility, UseRefreshButton)
};

} // namespace data
