#include "battle/flow/savedrun/SavedRun.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/flow/GameUIState.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/hall/MainHall.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"

namespace battle::SavedRun {

namespace {

constexpr float kBeforeItemsSeconds = 0.5f;
constexpr float kBeforeTowersSeconds = 0.2f;
constexpr float kBetweenItemsSeconds = 0.05f;
constexpr float kHeldSeconds = 0.1f;

bool IsValidMainHallObject(const MainHallObject& hall) {
    return IsValidVector3(hall.position) && IsValidQuaternion(hall.rotation);
}

void RestoreRecords(const SaveChapterModel& run) {
    const Ref<TurretManager> registry = TurretManager::Instance();
    registry->placedTurretsData = run.placedTurretsData;
    registry->placedMiscData = run.placedMiscData;
    for (PlacedTurretData& record : registry->placedTurretsData) {
        record.currentLevel = std::clamp(record.currentLevel, 0, PlacedTurretData::MaxUpgradeLevel);
        if (record.baseStats.empty()) record.baseStats = record.stats;
    }
}

Task<> PutBack(std::shared_ptr<const BaseItemData> definition, Vec3 position, Quat rotation) {
    co_await RealSeconds(kBetweenItemsSeconds);
    if (!definition) co_return;
    GameManager::Instance()->CreateDeckItem(definition->GetTemplate(), position, rotation, false);
    co_await RealSeconds(kHeldSeconds);
    GameManager::Instance()->PlaceDeckItem({}, true);
}

Task<> OnTilesPlaced(SaveChapterModel run) {
    co_await RealSeconds(kBeforeItemsSeconds);
    RestoreRecords(run);
    for (const MiscSaveData& misc : run.miscSaveData) {
        co_await PutBack(AppData::Instance()->GetMiscItemDataByType(misc.miscType), misc.miscPosition, kNoRotation);
    }
    co_await RealSeconds(kBeforeTowersSeconds);
    for (const TurretSaveData& turret : run.turretSaveData) {
        co_await PutBack(AppData::Instance()->GetTurretItemDataByType(turret.turretType), turret.turretPosition,
                         turret.turretRotation);
    }
}

} // namespace

void ApplyTo(LevelLayout& layout, const SaveChapterModel& run) {
    if (run.mainHall && IsValidMainHallObject(*run.mainHall)) layout.mainHallObject = *run.mainHall;
    if (!run.tilesPos.empty()) layout.tilesPosition = run.tilesPos;
    if (!run.miscObjects.empty()) layout.miscObjects = run.miscObjects;
    // A path without roads could not be played.
    if (!run.roadObjects.empty()) layout.roadObjects = run.roadObjects;
    if (layout.PathCount() > 1 && !run.secondRoadObjects.empty()) layout.secondRoadObjects = run.secondRoadObjects;
    if (run.nonPathRoadObjects) layout.nonPathRoadObjects = *run.nonPathRoadObjects;
}

void RestoreCounters(const SaveChapterModel& run) {
    WaveManager::Instance()->LoadWaveIndex(run.waveIndex);
    const Ref<GameManager> game = GameManager::Instance();
    game->totalCardSuggestCount = run.totalCardSuggestCount;
    game->cardRefreshCount.SetValue(run.cardRefreshCostStep);
    if (const Ref<GameUI> screen = GameUI::Instance()) screen->RefreshCardCounter(run.totalCardSuggestCount);
}

Task<> Restore(SaveChapterModel run) {
    co_await OnTilesPlaced(run);
    const Ref<GameManager> game = GameManager::Instance();
    game->SetState(GameState::Play);
    game->ChangeUIState(GameUIState::GamePlayState);
    if (const Ref<GameUI> screen = GameUI::Instance()) screen->RestorePowers(run);
    DamageStatsService::RestoreRun(run.damageStatsData);
    LevelManager::Instance()->MainHall()->SetHealth(std::max(run.mainHallHealth, 1));
    game->ReviveCounter = run.revivedCount;
    for (const auto& [booster, uses] : run.boosterUsageCount)
        game->BoosterUsageCount[booster] = uses;
}

} // namespace battle::SavedRun
