/*
 * Gathers in one record what is needed to go on with an interrupted battle: the wave, the state of
 * the abilities and boosters, the map, the placed items and the counts for quests and damage. The
 * rewards come in through the base struct, and the smaller records are nested as members, so that
 * the whole run is stored and read as one document.
 */
#pragma once

#include "data/design/chapters/LevelLayout.h"
#include "data/enums/DeckItemTypes.h"
#include "data/enums/GameMode.h"
#include "data/records/BattleBill.h"
#include "data/records/KeyedTable.h"
#include "data/save/run/DamageStatsSaveData.h"
#include "data/save/run/PlacedItems.h"
#include "data/save/run/SavedRunRewards.h"

namespace data {

/// What a battle has counted for the quests, in its stored form.
struct SavedQuestCounts {
    // Four tables with text keys, whereas the refresh button needs just one number.
    KeyedTable<std::string> KilledEnemies, KilledBosses, PlacedTowers, UseAbility;
    int UseRefreshButton = 0;
    FIELDS(KilledEnemies, KilledBosses, PlacedTowers, UseAbility, UseRefreshButton)
};

/// An unfinished run. Its fields are the stored format.
struct SaveChapterModel : SavedRunRewards {
    int chapter = 0;
    /// The resumed run starts this wave again.
    int waveIndex = 0;
    int totalCardSuggestCount = 0;
    int revivedCount = 0;
    int ability1UpgradeLevel = 0;
    int ability2UpgradeLevel = 0;
    float ability1Cooldown = 0;
    float ability2Cooldown = 0;
    KeyedTable<BoosterType> boosterUsageCount;
    // One value for all boosters, while their use is counted by type.
    float boosterCooldown = 0;
    int cardRefreshCostStep = 0;
    /// Without them, as in a damaged document, the layout's hall and loose roads stay.
    std::optional<MainHallObject> mainHall;
    // An empty list is not the same as none: empty stands for a run without loose roads, none
    // leaves those of the layout.
    std::optional<std::vector<RoadObject>> nonPathRoadObjects;
    // Kept outside `mainHall`, so it has a value even when the hall itself is missing.
    int mainHallHealth = 0;
    std::vector<Vec3> tilesPos;
    std::vector<RoadObject> roadObjects, secondRoadObjects;
    std::vector<MiscObject> miscObjects;
    // Shared by type, while `turretSaveData` lists single towers: three towers of one type need
    // one entry here and three there.
    std::vector<PlacedTurretData> placedTurretsData;
    std::vector<PlacedMiscData> placedMiscData;
    std::vector<TurretSaveData> turretSaveData;
    std::vector<MiscSaveData> miscSaveData;
    SavedQuestCounts QuestsCollectedData;
    DamageStatsSaveData damageStatsData;
    GameMode gameMode = GameMode::Normal;
    BattleBill bill;

    // Also names the members of `SavedRunRewards`, which has no list of its own. The order differs
    // from that of the declarations: `nonPathRoadObjects`, for one, comes after `roadObjects`.
    FIELDS(chapter, waveIndex, totalCardSuggestCount, revivedCount, ability1UpgradeLevel, ability2UpgradeLevel,
           ability1Cooldown, ability2Cooldown, boosterUsageCount, boosterCooldown, cardRefreshCostStep, mainHall,
           mainHallHealth, tilesPos, roadObjects, nonPathRoadObjects, secondRoadObjects, miscObjects, placedTurretsData,
           placedMiscData, turretSaveData, miscSaveData, QuestsCollectedData, damageStatsData, chapterFullCoinReward,
           currentCoinReward, inGamePrintRewardsInitialized, chapterFullBlueprintReward, chapterFullGreenprintReward,
           earnedBlueprintRewards, earnedGreenprintRewards, earnedBlueprintRewardsPerWave,
           earnedGreenprintRewardsPerWave, gameMode, bill)
};

} // namespace data
