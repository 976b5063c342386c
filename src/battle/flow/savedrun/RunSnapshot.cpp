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
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/screen/SideUI.h"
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
    run.cardRefreshCostStep = GameUI::Instance()->GetDeckUI()->RefreshCount();
    run.bill = CurrentProfile().battleBill;
}

void ReadPowers(SaveChapterModel& run, const AbilityUI& bar) {
    const AbilityButton& first = *bar.AbilityButtons()[0];
    const AbilityButton& second = *bar.AbilityButtons()[1];
    run.ability1UpgradeLevel = first.CurrentUpgradeLevel();
    run.ability2UpgradeLevel = second.CurrentUpgradeLevel();
    run.ability1Cooldown = first.TotalSecondsLeft();
    run.ability2Cooldown = second.TotalSecondsLeft();
    run.boosterCooldown = static_cast<float>(bar.TimeLeft());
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
    return game->IsMainhallAlive() && EnemyManager::Instance()->ActiveBosses().empty();
}

std::optional<SaveChapterModel> TryCreateSaveData() {
    const bool hasBoard = LevelManager::Instance() && PathManager::Instance() && TurretManager::Instance();
    if (!hasBoard || !GameUI::Instance() || !SideUI::Instance() || !InGameDataCollector::Instance())
        return std::nullopt;
    const Ref<AbilityUI> bar = SideUI::Instance()->GetAbilityUI();
    if (bar->AbilityButtons().size() < 2) return std::nullopt;

    SaveChapterModel run;
    ReadCounters(run);
    ReadPowers(run, *bar);
    ReadBoard(run);
    ReadEarnings(run);
    return run;
}

} // namespace battle
