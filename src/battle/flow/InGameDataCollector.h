#pragma once

#include "data/records/QuestRecords.h"
#include "foundation/scene/SceneSingleton.h"

namespace battle {

/// Counts kills, placements, ability uses and card refreshes during one battle, and hands them to the quests once, at
/// its end, so that the fight itself causes no saves.
class InGameDataCollector : public SceneSingleton<InGameDataCollector> {
public:
    /// The counts so far, for the save of an unfinished run.
    const InGameQuestDataModel& Data() const { return counts; }

    // Each takes the name of an enumeration's member.
    void CollectUsedAbility(const std::string& abilityType);
    void CollectKilledEnemy(const std::string& enemyType);
    /// A boss counts as a killed enemy too.
    void CollectKilledBossed(const std::string& bossType);
    void CollectPlacedTower(const std::string& towerType);
    void CollectUseRefreshButton();
    /// Reports the battle and its counts; only the first call of a battle does anything.
    void CollectGameResult(bool isWin);

    void OnFirstFrame() override;

private:
    void Init();
    void RegisterEvents();
    void TryLoadPreviousGame();
    void SaveCollectedData(bool isWin);

    InGameQuestDataModel counts;
    /// Of the chapter that is being fought.
    int chapterId = 0;
    bool hasReportedResult = false;
};

} // namespace battle
