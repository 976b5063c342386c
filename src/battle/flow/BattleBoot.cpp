#include "battle/flow/BattleBoot.h"

#include "analytics/AnalyticManager.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/BattleCamera.h"
#include "battle/cards/DrawCardSystem.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattleArtPreparation.h"
#include "battle/flow/BattlePowers.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/flow/savedrun/SavedRun.h"
#include "battle/flow/waves/WaveManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/chapters/GameLevelResources.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/particles/ParticleSystem.h"
#include "foundation/pooling/ObjectPool.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace battle {

using analytics::AnalyticManager;

namespace {

constexpr double kPoolDelaySeconds = 0.1;
constexpr double kSettleSeconds = 2;

Task<> StartMusic() {
    const Ref<app::SoundManager> sound = app::SoundManager::Instance();
    if (!sound) co_return;
    co_await Until([sound] { return sound->IsInitialized() || sound->HasFailed(); });
    sound->PlayMusic(EClipType::Music_Game);
}

void TurnDamageTextsOn() {
    Device().preferences->SetInt("DamageTextState", 1);
    if (const Ref<FeedbackManager> feedback = FeedbackManager::Instance()) feedback->SetShowDamageFeedback(true);
}

} // namespace

REGISTER_COMPONENT(BattleBoot)

Task<> BattleBoot::Boot() {
    app::NavigationManager::Instance()->ShowLoading(true);
    co_await StartMusic();
    game->SetState(GameState::Play);
    if (game->IsTutorial()) TurnDamageTextsOn();

    if (camera->MainCamera()) {
        BattleArtPreparation::QueueBoard(ChosenChapter().chapterThemeConfig);
        co_await InitiatePools();
        co_await BuildBattle();
        BattleArtPreparation::QueueScreen();
        ReportStart();
    } else {
        BetterDebug::Log("CAMERA NOT FOUND IN THE SCENE");
    }
    Reveal();

    AnalyticManager::LogEvent("InGame_Event_Waiting2SecondsForPhysics");
    const char* reportIfLeft = "InGame_Event_IsCancellationRequested_1";
    const Finally reportLeaving([&] {
        if (reportIfLeft) AnalyticManager::LogEvent(reportIfLeft);
    });
    co_await RealSeconds(kSettleSeconds);

    reportIfLeft = "InGame_Event_IsCancellationRequested_2";
    if (currentChapter) co_await WaveManager::Instance()->Init(*currentChapter);
    reportIfLeft = nullptr;
    AnalyticManager::LogEvent("InGame_Event_WaveManagerInitComplete");

    // The first offer is usually open by now, and keeps its hand. A resumed battle has long been in play, and a tower
    // may be selected.
    if (GameUI::Instance()->CurrentUiState() == GameUIState::None) game->ChangeUIState(GameUIState::GamePlayState);
    AnalyticManager::LogEvent("InGame_Event_State_GamePlayState");
    isDone = true;
}

const ChapterConfig& BattleBoot::ChosenChapter() const {
    const Ref<AppData> appData = AppData::Instance();
    return game->IsTutorial() ? *appData->gameLevelResources->tutorialChapter : appData->GetCurrentLevelConfig();
}

Task<> BattleBoot::InitiatePools() {
    const std::vector<Ref<ObjectPool>> pools = poolParent->GetComponentsInChildren<ObjectPool>();
    co_await RealSeconds(kPoolDelaySeconds);
    for (const Ref<ObjectPool>& pool : pools)
        co_await pool->Init();
    SpawnManager::Instance()->Init(pools);
}

Task<> BattleBoot::BuildBattle() {
    currentChapter = &ChosenChapter();
    DamageStatsService::ResetRun();
    GameUI::Instance()->InitView();
    powers->InitAbility();
    powers->InitBooster();
    co_await BuildBoard();
    DrawCardSystem::Instance()->Init();
    camera->FrameMainHall();
}

Task<> BattleBoot::BuildBoard() {
    const Ref<LevelManager> board = LevelManager::Instance();
    // Before the rewards are planned, which draw from the same random numbers.
    LevelLayout layout = board->DrawLayout(*currentChapter);
    // A run can outlive its profile, when that was damaged; the first battle must not take up its board.
    if (game->IsTutorial()) SaveChapterController::Clear();
    std::optional<SaveChapterModel> savedRun = SaveChapterController::Load();
    BattleBilling::Open(savedRun);
    economy::RewardSystem::Instance()->Init(*currentChapter, game->IsTutorial(), savedRun);
    if (savedRun) {
        SavedRun::ApplyTo(layout, *savedRun);
        SavedRun::RestoreCounters(*savedRun);
        GameUI::Instance()->ChangeCoinValue(savedRun->currentCoinReward);
    }

    co_await board->Init(*currentChapter, std::move(layout));
    if (!savedRun) co_return;
    board->isRestoring = true;
    const Finally restored([board] {
        if (board) board->isRestoring = false;
    });
    co_await SavedRun::Restore(std::move(*savedRun));
}

void BattleBoot::ReportStart() {
    BattleAnalytics::LogChapterStart();
    game->trackApplicationFocusChanges = true;
    BattleAnalytics::LogActiveDeck();

    const int chapter = BattleAnalytics::ChapterNumber();
    BetterDebug::Log("PLAYING CHAPTER =>{}", chapter);
    CurrentProgression().lastPlayedChapter = chapter;
    Hub().SaveProfile();
}

void BattleBoot::Reveal() {
    if (cloudParticle) cloudParticle->Play();
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    GameUI::Instance()->PartClouds();
    navigation->ShowLoading(false);
    navigation->ShowSplash(false);
    AnalyticManager::LogEvent("InGame_Event_HandlingSplash");
    if (!navigation->IsSplashActive()) return;
    BattleAnalytics::LogSplashEnd();
    AnalyticManager::LogEvent("InGame_Event_IsSplashActive");
}

} // namespace battle
