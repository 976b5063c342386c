#include "battle/flow/savedrun/RunSnapshot.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/InGameDataCollector.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/chapters/ChapterConfig.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/RewardSystem.h"

namespace battle {

namespace {

void ReadCounters(SaveChapterModel& run) {
    const Ref<GameManager> game = GameManager::Instance();
    run.chapter = game->CurrentChapter()->season;
    run.gameMode = AppData::Instance()->gameMode;
    run.waveIndex = WaveManager::Instance()->CurrentWaveIndex();
    run.totalCardSuggestCount = game->totalCardSuggestCount;
    run.revivedCount = game->ReviveCounter;
    run.boosterUsageCount = game->BoosterUsageCount;
    run.cardRefreshCostStep = game->cardRefreshCount.Value();
    run.bill = CurrentProfile().battleBill;
}

void ReadBoard(SaveChapterModel& run) {
    const Ref<LevelManager> level = LevelManager::Instance();
    run.mainHall = level->MainHallObject();
    run.mainHallHealth = std::max(level->MainHall()->Health(), 1);
    for (const Ref<Tile>& tile : level->Tiles())
        run.tilesPos.push_back(SnapToCell(tile->GetTransform()->Position()));
    run.miscObjects = level->MiscObjects();

    const Ref<PathManager> paths = PathManager::Instance();
    run.roadObjects = paths->GetRoadObjects(0);
    run.nonPathRoadObjects = paths->GetNonPathRoads();
    if (paths->PathCount() > 1) run.secondRoadObjects = paths->GetRoadObjects(1);

    const Ref<TurretManager> placed = TurretManager::Instance();
    run.placedTurretsData = placed->placedTurretsData;
    run.placedMiscData = placed->placedMiscData;
    run.turretSaveData = placed->TurretSaveData();
    run.miscSaveData = placed->MiscSaveData();
}

void ReadEarnings(SaveChapterModel& run) {
    static_cast<SavedRunRewards&>(run) = economy::RewardSystem::Instance()->Battle().Save();
    run.damageStatsData = DamageStatsService::CreateSaveData();
    const InGameQuestDataModel& quests = InGameDataCollector::Instance()->Data();
    run.QuestsCollectedData = {quests.KilledEnemies, quests.KilledBosses, quests.PlacedTowers, quests.UseAbility,
                               quests.UseRefreshButton};
}

} // namespace

bool CanSaveCurrentChapter() {
    const Ref<GameManager> game = GameManager::Instance();
    if (!game || !game->CurrentChapter() || game->IsTutorial() || game->IsChapterEnd()) return false;
    return game->IsMainhallAlive() && !EnemyManager::Instance()->HasBoss();
}

std::optional<SaveChapterModel> TryCreateSaveData() {
    const bool hasBoard = LevelManager::Instance() && PathManager::Instance() && TurretManager::Instance();
    const Ref<GameUI> screen = GameUI::Instance();
    SaveChapterModel run;
    if (!hasBoard || !InGameDataCollector::Instance() || !screen || !screen->SavePowers(run)) return std::nullopt;
    ReadCounters(run);
    ReadBoard(run);
    ReadEarnings(run);
    return run;
}

} // namespace battle
