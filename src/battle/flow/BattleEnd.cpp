#include "battle/flow/BattleEnd.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/hall/MainHall.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/progression/PlayerXpService.h"
#include "data/progression/ProgressionSystem.h"
#include "economy/rewards/RewardSystem.h"
#include "monetization/recording/SmartLookInit.h"

namespace battle {

using economy::RewardSystem;

namespace {

constexpr size_t kSweepHitsPerFrame = 5;
/// From the hall; no enemy strikes it from farther away.
constexpr float kClearedCells = 2.5f;

void CountPlay() {
    const Ref<AppData> appData = AppData::Instance();
    appData->IncrementChapterPlayCount(appData->GetCurrentLevelConfig().season, appData->isEpic);
}

bool CanReceiveChest() {
    const auto& chests = CurrentProfile().chestData;
    return chests && chests->Chests.size() != data::ChestListWrapper::kSlotCount;
}

void NoteOutcome(DataRewardResult& result, const XpGainResult& xp, bool isWin) {
    result.playerXpReward = xp.GainedXp;
    result.playerXpLevelUps = xp.LevelUps;
    AppData::Instance()->lastLevelData = {.hasPlayerLost = !isWin, .hasPlayedChapter = true};
}

/// Whoever survived the blow beside the hall would bring it down again before the player can answer.
void ClearHallSurroundings() {
    const Vec3 hall = LevelManager::Instance()->MainHall()->Position();
    for (const Ref<BaseEnemy>& enemy : std::vector(EnemyManager::Instance()->ActiveEnemies())) {
        if (DistanceXZ(enemy->GetTransform()->Position(), hall) <= kClearedCells) enemy->Die();
    }
}

void PassTutorial() {
    CurrentProfile().isPassedGameTutorial = true;
    Hub().SetItemsDataAfterTutorial();
}

} // namespace

REGISTER_COMPONENT(BattleEnd)

Task<> BattleEnd::OnVictory() {
    BetterDebug::Log("Chapter won");
    CountPlay();
    BattleAnalytics::LogVictoryAnalytics();
    if (game->IsTutorial()) PassTutorial();
    if (const Ref<MainHall> hall = LevelManager::Instance()->MainHall()) hall->PlayWinSequence();
    const bool canReceiveChest = CanReceiveChest();

    RewardSystem::SetIsGameEndReward(true); // Until the finish screen is left, which then introduces the new cards.
    const std::optional<DataRewardResult> result = HandleWinReward();
    if (!result) BetterDebug::LogError("Reward was missing! at chapter " + BattleAnalytics::ChapterText());
    AppData::Instance()->ManuelPassPreviewsChapterWavesPass();
    Hub().SaveProfile();

    co_await ClearScreenForFinish();
    GameUI::Instance()->ShowFinishScreen(true, result.value_or(DataRewardResult{}), canReceiveChest);
    if (CurrentInventory().currentChapter == 1) monetization::SmartLookInit::StopRecording();
}

std::optional<DataRewardResult> BattleEnd::HandleWinReward() {
    const Ref<RewardSystem> rewards = RewardSystem::Instance();
    if (!rewards) return std::nullopt;
    DataRewardResult result = rewards->ReceiveRewardWin(WaveManager::Instance()->CurrentWaveIndex());

    const int chapter = game->CurrentChapter()->season;
    NoteOutcome(result, PlayerXpService::GrantChapterWinXp(chapter, game->IsTutorial()), true);
    ProgressionSystem::Instance()->Levelup(chapter);
    return result;
}

Task<> BattleEnd::LoseCondition() {
    CountPlay();
    BattleAnalytics::LogLoss();
    if (const Ref<MainHall> hall = LevelManager::Instance()->MainHall()) hall->PlayLoseSequence();
    // Paid at once: the saved run is gone, and the game may be closed before the finish screen comes.
    const bool canReceiveChest = CanReceiveChest();
    const DataRewardResult result = HandleLossReward();

    co_await ClearScreenForFinish();
    InstantKillAllEnemies();
    BattleAnalytics::ReportEarlyLoss();
    GameUI::Instance()->ShowFinishScreen(false, result, canReceiveChest);
}

DataRewardResult BattleEnd::HandleLossReward() {
    const Ref<RewardSystem> rewards = RewardSystem::Instance();
    if (!rewards) return {};
    const int waveIndex = WaveManager::Instance()->CurrentWaveIndex();
    DataRewardResult result = rewards->ReceiveRewardLoss(waveIndex);

    const ChapterConfig& chapter = AppData::Instance()->GetCurrentLevelConfig();
    const XpGainResult xp = PlayerXpService::GrantChapterFailureXp(chapter.season, waveIndex + 1,
                                                                   chapter.waveConfig.WaveCount(), game->IsTutorial());
    NoteOutcome(result, xp, false);
    Hub().SaveProfile();
    return result;
}

Task<> BattleEnd::ClearScreenForFinish() {
    co_await RealSeconds(delayBeforeHideUI);
    GameUI::Instance()->HideUiForFinish();
    finish = app::TimeScaleHandler::HoldTime();
    co_await RealSeconds(gameEndDelayInSeconds);
}

float BattleEnd::ReviveDamage() const {
    return WaveManager::Instance()->BossHealth() * reviveDamageModifier / 100;
}

void BattleEnd::Revive() {
    ClearHallSurroundings();
    Start(ApplyHeavyDamageToEnemies(ReviveDamage(), false));
    LevelManager::Instance()->ReviveMainHall();
}

Task<> BattleEnd::ApplyHeavyDamageToEnemies(float amount, bool isCrit) {
    const std::vector<Ref<IKillable>> alive = EnemyManager::Instance()->AllEnemies();
    const std::vector<ActiveRef<IKillable>> targets(alive.begin(), alive.end());
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<IKillable> target = targets[i].Lock();
        if (target && !target->IsDead())
            target->TakeDamage({amount, ClassType::None, isCrit, target->GetTransform()->Position()});
        if (i % kSweepHitsPerFrame == 1) co_await NextFrame();
    }
}

void BattleEnd::InstantKillAllEnemies() {
    const std::vector<Ref<BaseEnemy>> enemies = EnemyManager::Instance()->ActiveEnemies();
    for (auto enemy = enemies.rbegin(); enemy != enemies.rend(); ++enemy)
        (*enemy)->InstantDieForReal();
    const std::vector<Ref<BaseBoss>> bosses = EnemyManager::Instance()->ActiveBosses();
    for (auto boss = bosses.rbegin(); boss != bosses.rend(); ++boss)
        (*boss)->RemoveSilently();
}

} // namespace battle
