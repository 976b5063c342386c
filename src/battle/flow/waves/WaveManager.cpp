#include "battle/flow/waves/WaveManager.h"

#include "battle/BattleLesson.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/savedrun/RunSnapshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/flow/waves/EntrancePortals.h"
#include "battle/flow/waves/ExperienceBar.h"
#include "battle/flow/waves/WaveAnalytics.h"
#include "battle/flow/waves/WaveSpawner.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/battle/WaveBannerConfig.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/EnemyResources.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/Application.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace battle {

using WaveAnalytics::LogOnFirstWave;

namespace {

constexpr int kMilestoneCount = 3;
constexpr int kFirstSavedWave = 2;
constexpr double kBeatSeconds = 0.1;
constexpr double kEarlyCallDelay = 1;
constexpr float kTimedCountdown = 10;

BossType FirstBoss(const WaveData& wave) {
    return wave.waveBossDatas.empty() ? BossType::None : wave.waveBossDatas.front().bossType;
}

bool HasBanners(const WaveData& wave) {
    const WaveBannerConfig& banners = *AppData::Instance()->waveBannerConfig;
    return wave.waveBossDatas.empty() ? banners.showEnemyBanner : banners.showBossBanner;
}

} // namespace

REGISTER_COMPONENT(WaveManager)

void WaveManager::OnCreated() {
    Road::OnHeld().Subscribe(this, &WaveManager::SetRoadPlacementActive);
    currentWaveIndex.onChange.Subscribe(this, [this] { EnemyManager::Instance()->SetWave(CurrentWaveIndex()); });
}

// NOLINTNEXTLINE(*-reference-coroutine-parameters): design tables last for the whole run.
Task<> WaveManager::Init(const ChapterConfig& chapter) {
    for (int milestone = 0; milestone < kMilestoneCount; ++milestone)
        Device().preferences->DeleteKey(fmt::format("milestone_{}_rewarded", milestone));

    currentChapter = &chapter;
    BetterDebug::Log(chapter.levelName);
    currentWaveData = chapter.waveConfig.waveEnemyDatas;
    experience->CalculateXp(currentWaveData);
    EnemyManager::OnWaveEliminated().Subscribe(this, &WaveManager::ShowWaveCompleteView);
    const Ref<EnemyManager> enemies = EnemyManager::Instance();
    enemies->OnEnemyRemovedAction.Subscribe(this, &WaveManager::CheckEnemyEnd);
    enemies->OnGainXp.Subscribe(this, &WaveManager::OnGainXP);
    enemies->OnGainCoin.Subscribe(this, &WaveManager::OnGainCoin);
    co_await Seconds(kBeatSeconds);

    const bool isTutorial = GameManager::Instance()->IsTutorial();
    const WavePreviewContext context = isTutorial ? WavePreviewContext::Tutorial : WavePreviewContext::InGame;
    waveLoadingView = waveLoadingViewTemplate.Instantiate<battle::WaveLoadingView>();
    waveLoadingView->InitView(AppData::Instance()->IsWavePreviewEnabled(context));
    spawner->EstimateBossHealth();

    OfferFirstCards();
    CheckTotalSpawn();
    if (!isTutorial) WaveAnalytics::LogWaveStart(CurrentWaveIndex());
    OnChapterStarted(chapter);
    WaveAnalytics::LogDiagnostic("InGame_Event_WaveInit_Completed");
}

void WaveManager::OfferFirstCards() {
    const Ref<GameManager> game = GameManager::Instance();
    // An extra card can be bought while the board settles, and comes on top of the first offer.
    if (game->totalCardSuggestCount <= game->BoosterUsageCount[BoosterType::ExtraCard]) {
        if (const auto lesson = BattleLesson::Running())
            lesson->StartInitialWaveTutorial();
        else
            game->SuggestCards();
    }
    GameUI::Instance()->RefreshCardCounter(game->totalCardSuggestCount);
}

void WaveManager::NextWave() {
    if (IsLastWave()) return;
    const int next = CurrentWaveIndex() + 1;
    LogOnFirstWave("InGame_Event_NextWave_Called", {{"wave", std::to_string(next)}});
    currentWaveIndex.SetValue(next);
    SaveWaveIndex();
    WaveAnalytics::LogWaveProgression(next);
    WaveAnalytics::LogWaveStart(next);
    WaveAnalytics::LogWaveStartAttribution(next);
    CheckTotalSpawn();
}

void WaveManager::SetWave(int waveIndex) {
    if (currentWaveData.empty()) return BetterDebug::LogWarning("No wave data loaded yet.");
    if (waveIndex < 0 || waveIndex > TotalWaveCount()) {
        return BetterDebug::LogWarning(
            fmt::format("Invalid wave index: {}. Valid range is 0 to {}", waveIndex, TotalWaveCount()));
    }
    currentWaveIndex.SetValue(waveIndex);
    CheckTotalSpawn();
    BetterDebug::Log("Wave changed to {}", waveIndex);
}

/// Only the newest chapter records how far the player came.
void WaveManager::SaveWaveIndex() const {
    ProgressionData& progression = CurrentProgression();
    const int chapter = progression.lastPlayedChapter;
    if (chapter < 0 || chapter < progression.lastUnlockedChapter) return;
    int& passedWaves = progression.passedWavesPerChapter[chapter];
    if (CurrentWaveIndex() < passedWaves) return;
    passedWaves = CurrentWaveIndex();
    Hub().SaveProfile();
}

void WaveManager::CheckTotalSpawn() {
    const int index = CurrentWaveIndex();
    for (std::set<int>* waves : {&wavesFinishedSpawning, &pendingWaveCompleteBanners, &shownWaveCompleteBanners})
        waves->erase(index);
    spawner->Prepare(CurrentWave());
    economy::RewardSystem::Instance()->Battle().BeginWave(EnemyManager::Instance()->AllEnemies().size());
    LogOnFirstWave("InGame_Event_TotalSpawn", {{"wave", std::to_string(index)},
                                               {"enemies", std::to_string(spawner->TotalEnemySpawn())},
                                               {"bosses", std::to_string(spawner->TotalBossSpawn())}});
    StartRoutine(RunWave());
}

Task<> WaveManager::RunWave() {
    const int index = CurrentWaveIndex();
    if (!startedWaves.insert(index).second) co_return;
    endWaveTroop();
    LogOnFirstWave("InGame_Event_RunWave_Started");
    co_await Until([] { return Time::Scale() > 0 || GameManager::Instance()->IsChapterEnd(); });
    if (!CanBeginSpawning()) co_return;

    // The board stays still under an ability that is being aimed, and under a tower's open controls.
    if (GameUI::Instance()->CurrentUiState() == GameUIState::GamePlayState) GameManager::Instance()->ShowWholeBoard();
    const WaveData& wave = currentWaveData.at(index);
    LogOnFirstWave("InGame_Event_RunWave_ShowingText");
    if (HasBanners(wave)) GameUI::Instance()->ShowWaveStartBanner(FirstBoss(wave));
    co_await Seconds(kBeatSeconds);

    LogOnFirstWave("InGame_Event_RunWave_Spawning");
    portals->ShowEntranceVisuals();
    co_await spawner->SpawnWave(wave);
    FinishSpawning(index);
}

bool WaveManager::CanBeginSpawning() const {
    const GameState state = GameManager::Instance()->GameState();
    const std::string wave = std::to_string(CurrentWaveIndex());
    LogOnFirstWave("InGame_Event_RunWave_Unblocked",
                   {{"wave", wave}, {"timeScale", fmt::format("{}", Time::Scale())}, {"state", EnumName(state)}});
    if (IsFinal(state)) {
        LogOnFirstWave("InGame_Event_RunWave_AbortTerminal", {{"wave", wave}, {"state", EnumName(state)}});
        return false;
    }
    if (!IsPathAvailable(PathManager::Instance()->GetEndPositionFirstPath())) {
        LogOnFirstWave("InGame_Event_RunWave_AbortNoPath", {{"wave", wave}});
        return false;
    }
    return true;
}

void WaveManager::FinishSpawning(int waveIndex) {
    const Ref<EnemyManager> enemies = EnemyManager::Instance();
    wavesFinishedSpawning.insert(waveIndex);
    if (pendingWaveCompleteBanners.contains(waveIndex) && enemies->EnemiesOfWaves().GetEnemyIds(waveIndex).empty())
        ShowWaveCompleteView(waveIndex);
    enemies->AssignInGameRewardsForWave(waveIndex);

    // A wave that is cleared at once can be left before its run has ended; the portals are then the next one's.
    if (waveIndex != CurrentWaveIndex()) return;
    portals->HideEntranceVisuals();
    StartRoutine(OfferNextWave());
    TryToSaveChapter();
    // No kill will ever report an empty wave.
    if (CurrentWave().TotalEnemyCount() == 0) enemies->AnnounceIfFieldIsEmpty();
}

Task<> WaveManager::OfferNextWave() {
    const WaveStartCondition condition = CurrentWave().nextWaveStartCondition;
    if (condition == WaveStartCondition::EnemiesSpawnEnd) BetterDebug::Log("Next Wave");
    if (IsLastWave()) co_return;

    if (condition == WaveStartCondition::EnemiesSpawnEnd) {
        co_await Seconds(kEarlyCallDelay);
        waveLoadingView->Show(WaveLoadingMode::EarlyCall);
    } else if (condition == WaveStartCondition::TimePassed) {
        co_await Seconds(CurrentWave().timeToNextWave);
        waveLoadingView->Show(WaveLoadingMode::Timed);
        waveLoadingView->ActiveTimer(kTimedCountdown);
    }
}

void WaveManager::CheckEnemyEnd() {
    if (!waveLoadingView || !spawner->HasSpawnedAll() || GameManager::Instance()->IsChapterEnd()) return;
    if (IsLastWave()) {
        if (GameManager::Instance()->GameState() == GameState::ReviveConfirmation) {
            StartRoutine(CheckAfterRevive());
            return;
        }
        endGame();
        return GameManager::Instance()->SetState(GameState::Win);
    }

    const WaveStartCondition condition = CurrentWave().nextWaveStartCondition;
    if (condition == WaveStartCondition::AllEnemiesDied) waveLoadingView->Show(WaveLoadingMode::Timed);
    if (condition != WaveStartCondition::TimePassed)
        waveLoadingView->ActiveTimer(AppData::Instance()->enemyResources->enemyConfig.nextWaveInterval);
    endEnemies();
}

/// The hall fell together with the last enemy.
Task<> WaveManager::CheckAfterRevive() {
    co_await While([] { return GameManager::Instance()->GameState() == GameState::ReviveConfirmation; });
    CheckEnemyEnd();
}

void WaveManager::ShowWaveCompleteView(int waveIndex) {
    // Clearing a lost field completes no wave.
    if (shownWaveCompleteBanners.contains(waveIndex) || GameManager::Instance()->GameState() == GameState::Lose) return;
    if (!wavesFinishedSpawning.contains(waveIndex)) {
        pendingWaveCompleteBanners.insert(waveIndex);
        return;
    }

    pendingWaveCompleteBanners.erase(waveIndex);
    shownWaveCompleteBanners.insert(waveIndex);
    WaveAnalytics::LogWaveComplete(waveIndex);
    const WaveData& wave = currentWaveData.at(waveIndex);
    if (AppData::Instance()->waveBannerConfig->showWaveCompleteBanner && HasBanners(wave))
        GameUI::Instance()->ShoeWaveCompleteBanner(FirstBoss(wave));
}

void WaveManager::TryToSaveChapter() {
    if (CurrentWaveIndex() < kFirstSavedWave || !CanSaveCurrentChapter()) return;
    if (const std::optional<SaveChapterModel> run = TryCreateSaveData()) SaveChapterController::Save(*run);
}

void WaveManager::SavePerformanceChapterByHotkey() {
    if (!CanSaveCurrentChapter()) return;
    const std::optional<SaveChapterModel> run = TryCreateSaveData();
    if (!run) return BetterDebug::LogWarning("Failed to create performance chapter save data.");
    SaveChapterController::SavePerformance(*run);
    BetterDebug::Log("Performance chapter saved. File: " + SaveChapterController::PerformanceChapterPath());
}

void WaveManager::ShowLoadingWaveView(WaveLoadingMode mode) {
    waveLoadingView->Show(mode);
}

float WaveManager::BossHealth() const {
    return spawner->BossHealth();
}

int WaveManager::IndexOfSuggestCard() const {
    return experience->indexOfSuggestCard.Value();
}

void WaveManager::SubscribeIndexSuggesst(Object* owner, std::function<void()> action) {
    experience->indexOfSuggestCard.onChange.Subscribe(owner, std::move(action));
}

bool WaveManager::IsPathAvailable(Vec3 pathEndPosition) {
    return !Approximately(pathEndPosition, kNoPosition);
}

void WaveManager::OnGainXP(float xpToGain) {
    experience->OnGainXP(xpToGain);
}

void WaveManager::OnGainCoin() {
    GameUI::Instance()->AddCoin(economy::RewardSystem::Instance()->Battle().CoinToAddPerEnemy());
}

void WaveManager::SetRoadPlacementActive(bool active) {
    portals->SetRoadPlacementActive(active);
}

} // namespace battle
