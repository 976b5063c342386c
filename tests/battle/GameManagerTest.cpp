/*
 * Plays whole battles and checks how game states, card offers, waves, the revival and the game
 * clock affect each other. A test starts a battle through the driver, or through StartWaves when
 * it needs its own wave list, then acts through the singletons or through finger taps. Wait, Step
 * and WaitUntil let the game run between an action and its check, so the order of calls is part of
 * what is tested. Tuning values such as nextWaveInterval and spawnInterval are overwritten once
 * the battle runs, but before the countdown or wave that they are meant to shape.
 */
#include "app/sound/SoundManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/cards/CardOffers.h"
#include "battle/cards/DrawCardSystem.h"
#include "battle/cards/TowerSwap.h"
#include "battle/damage/Health.h"
#include "battle/enemies/spawning/SpawnManager.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/GameTimer.h"
#include "battle/flow/GameUIState.h"
#include "battle/flow/savedrun/RunSnapshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/flow/waves/EnemyEntrance.h"
#include "battle/flow/waves/ExperienceBar.h"
#include "battle/flow/waves/WaveSpawner.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/StrayArrow.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/screen/HeaderUI.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/save/ProgressionData.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/controls/Button.h"
#include "support/BattleTest.h"

namespace battle {
namespace {

// Hall() and Waves() dereference what the singletons return without a check, so call them once a
// battle has been started.
class GameManagerTest : public support::BattleTest {
protected:
    static MainHall& Hall() { return *LevelManager::Instance()->MainHall(); }
    static WaveManager& Waves() { return *WaveManager::Instance(); }
    // The amount is far above any health the hall has in these tests, so a single call fells it.
    static void FellHall() { Hall().TakeDamage({1e9f, ClassType::None, false, {}}); }
    // Returns false after the time limit instead of asserting, so a test can choose between EXPECT
    // and ASSERT.
    bool WaitForState(GameState state) {
        return WaitUntil([state] { return Manager().GameState() == state; }, 10);
    }

    // Builds a wave with one infantry entry and no bosses. A count of 0 keeps the entry but asks
    // for no unit, which is how the test of empty waves gets its waves.
    static WaveData Wave(WaveStartCondition condition, int count = 1, int spawnPoint = 1) {
        return {condition, 3, {}, {{EnemyType::Infantry, spawnPoint, 1, count}}};
    }

    /// Kills earn no offers here.
    void StartWaves(std::vector<WaveData> waves) {
        // The list goes in through the edit hook, so the battle starts with these waves in place
        // of the chapter's own.
        driver.Start({.waves = true, .edit = [&] { driver.SetWaves(0, waves); }});
        // Closes each offer as soon as it is announced. The coroutine puts the closing off until
        // the notification has returned, and the real clock lets it fire even while an offer holds
        // game time still.
        Manager().Subscribe(&Manager(), [] {
            if (Manager().GameState() == GameState::SuggestCard)
                Manager().Start(After(0, [] { Manager().DoneSuggestCard(); }, Clock::Real));
        });
        // An offer opened by Start itself came before the subscription, so it is closed by hand.
        Manager().DoneSuggestCard();
    }

    // A hidden arrow is parked at kNoPosition and stays findable, so its position tells whether it
    // shows.
    static bool IsArrowShown() { return Scenes::Find<StrayArrow>()->GetTransform()->Position() != kNoPosition; }

    /// Two towers begin to change places under the first of that many offers.
    void BeginSwap(int offers) {
        // The towers must stand before the swap starts, since both are chosen from the board. The
        // swap uses up one offer: with offers = 2, one is left in the queue behind it.
        const std::array towers{driver.PlaceTower(TurretType::Cannon), driver.PlaceTower(TurretType::Mortar)};
        for (int i = 0; i < offers; ++i)
            Manager().SuggestCards();
        Manager().SwapDeckItem();
        for (const Ref<BaseTurret>& tower : towers)
            Manager().GetComponent<TowerSwap>()->Choose(tower);
        // A failed ASSERT leaves this helper but not the test that called it; the same holds for
        // the two helpers below.
        ASSERT_TRUE(Manager().SwapTurrets());
    }

    // Waits for exactly this many, not at least this many, so ask for a number that the wave
    // really passes through or stops at.
    void WaitForEnemies(size_t count) {
        ASSERT_TRUE(WaitUntil([count] { return Manager().FindExistingEnemies().size() == count; }, 10));
    }

    // Needs a first wave of a single unit. It returns once the view of the next wave is up, so the
    // countdown has just begun when the test goes on.
    void ClearFirstWave() {
        WaitForEnemies(1);
        driver.KillAllEnemies();
        ASSERT_TRUE(WaitUntil([] { return Waves().WaveLoadingView()->IsActive(); }));
    }
};

TEST_F(GameManagerTest, TheBattleStartsSilentlyWhenTheSoundCouldNot) {
    BootTo(foundation::SceneType::MainMenu);
    // The host is fetched before its component is destroyed, because the new SoundManager must go
    // onto the same object.
    const Ref<SceneObject> host = app::SoundManager::Instance()->Owner();
    app::SoundManager::Instance()->DestroyComponent();
    Step();
    // Without a profile Initialize fails. The exchange keeps the old one so that it can be put
    // back before the battle, which is entered with a complete save.
    const auto profile = std::exchange(Hub().userProfile, nullptr);
    try {
        host->AddComponent<app::SoundManager>()->Initialize();
    } catch (const std::exception&) {
        // Without the profile the failure cannot be reported either.
    }
    Hub().userProfile = profile;
    ExpectError("Initialization failed");

    driver.Enter();
    // Confirms that the sound really failed; otherwise a booted battle would prove nothing.
    EXPECT_TRUE(app::SoundManager::Instance()->HasFailed());
    EXPECT_TRUE(Manager().IsBooted());
}

TEST_F(GameManagerTest, ATowerSelectedRightAfterAResumeKeepsItsButtons) {
    driver.Start();
    // The position is kept, not the tower, because loading the scene replaces the tower with a
    // restored one.
    const Vec3 place = driver.PlaceTower(TurretType::Cannon)->Position();
    Wait(2);
    SaveChapterController::Save(TryCreateSaveData().value());
    const int loads = Scenes::LoadCount();
    MyScene::LoadGame();
    // A higher load count shows that the new scene is up; the Pause button alone could still be
    // that of the old one.
    ASSERT_TRUE(WaitUntil([&] { return Scenes::LoadCount() > loads && support::Finger::CanPress("Pause"); }));
    ASSERT_TRUE(WaitUntil([] { return !TurretManager::Instance()->Turrets().empty(); }));
    Wait(1);
    finger.Tap(Vec2(Camera::Main()->WorldToScreenPoint(WithY(place, 0.4f))));
    ASSERT_TRUE(WaitUntil([] { return support::Finger::CanPress("DeleteItem"); }, 0.5));
    // Proves that the tap fell into the gap between the tower's return and the end of booting. If
    // booting were already over, the last check would pass without testing anything.
    ASSERT_FALSE(Manager().IsBooted());
    ASSERT_TRUE(WaitUntil([] { return Manager().IsBooted(); }));
    Wait(0.5);
    EXPECT_TRUE(support::Finger::CanPress("DeleteItem"));
}

TEST_F(GameManagerTest, TheEndIsFinalAndPaysOnce) {
    driver.Start();
    Manager().SetState(GameState::Win);
    Wait(0.5);
    // Taken half a second after the victory, so the reward is already in the progression and a
    // second payment would change the text.
    const std::string paid = ToJson(CurrentProgression()).Dump();
    // Tries the same end again, the opposite end, and a return to play; the first Win must outlast
    // them all.
    for (const GameState state : {GameState::Win, GameState::Lose, GameState::Play, GameState::Win}) {
        Manager().SetState(state);
        EXPECT_EQ(Manager().GameState(), GameState::Win);
    }
    // An offer would normally move the state to SuggestCard, so it too must be turned away after
    // the end.
    Manager().SuggestCards();
    Wait(5);
    EXPECT_EQ(Manager().GameState(), GameState::Win);
    EXPECT_EQ(ToJson(CurrentProgression()).Dump(), paid);
}

TEST_F(GameManagerTest, OffersQueueAndWaitOutAPause) {
    driver.Start();
    Manager().SetState(GameState::Pause);
    // Offers made during a pause are counted but not opened, so the state has to stay at Pause
    // until the test leaves it.
    for (int i = 0; i < 3; ++i)
        Manager().SuggestCards();
    Wait(1);
    EXPECT_EQ(Manager().GameState(), GameState::Pause);

    Manager().SetState(GameState::Play);
    // The count goes 3, 2, 1: a refresh deals new cards without using up the offer, and taking a
    // card closes one offer and opens the next in the same call.
    for (int remaining = 3; remaining > 0; --remaining) {
        EXPECT_EQ(Manager().GameState(), GameState::SuggestCard);
        EXPECT_TRUE(IsArrowShown());
        Manager().RefreshCards();
        EXPECT_EQ(Manager().RemainCardSuggestCount(), remaining);
        driver.TakeAnyCard();
    }
    EXPECT_EQ(Manager().GameState(), GameState::Play);
    // Once the queue is empty the game must run again, and the arrows must be parked.
    EXPECT_GT(Time::Scale(), 0);
    EXPECT_FALSE(IsArrowShown());
}

// Of the two offers the swap takes one. The second opens when the towers have landed, and the end
// of the swap must not clear away the hand and arrows that belong to it.
TEST_F(GameManagerTest, AnOfferQueuedBehindASwapKeepsItsHandAndItsArrows) {
    driver.Start();
    BeginSwap(2);
    Wait(1);
    EXPECT_EQ(Manager().RemainCardSuggestCount(), 1);
    EXPECT_EQ(Manager().GameState(), GameState::SuggestCard);
    EXPECT_EQ(GameUI::Instance()->CurrentUiState(), GameUIState::SelectCardState);
    EXPECT_TRUE(IsArrowShown());
}

TEST_F(GameManagerTest, ASwapInTheAirCannotBeCancelledForASecondCard) {
    driver.Start();
    BeginSwap(1);
    // The offer is spent once the towers are moving. If the cancel were accepted, the player would
    // keep the swap and get the hand back as well.
    Manager().CancelDeckItem();
    EXPECT_EQ(Manager().GameState(), GameState::Swap);
    EXPECT_TRUE(WaitForState(GameState::Play));
}

TEST_F(GameManagerTest, ASelectedTowerThatIsDestroyedTakesItsControlsAlong) {
    driver.Start();
    const Ref<BaseTurret> tower = driver.PlaceTower(TurretType::Garrison);
    Wait(2);
    const auto tap = [&] { finger.Tap(Vec2(Camera::Main()->WorldToScreenPoint(WithY(tower->Position(), 0.4f)))); };
    tap();
    // Makes sure that the tap did select the tower, so that the later return to GamePlayState
    // means its controls were closed.
    ASSERT_EQ(GameUI::Instance()->CurrentUiState(), GameUIState::ItemControllerWithFlag);
    TurretManager::Instance()->DestroyTurret(tower);
    Wait(2);
    EXPECT_EQ(GameUI::Instance()->CurrentUiState(), GameUIState::GamePlayState);
}

TEST_F(GameManagerTest, TheFixedHandsLeaveTheCountersAlone) {
    driver.Start();
    driver.PlaceTower(TurretType::Vulcan);
    // Each function deals a fixed hand, known here by the type of its third card. None of them may
    // add an offer to the queue.
    for (const auto& [show, last] : {std::pair{&CardOffers::GetExtraRangeCards, DeckItemType::Upgrade},
                                     {&CardOffers::GetMoveCards, DeckItemType::Move},
                                     {&CardOffers::GetSwitchCards, DeckItemType::ExtraRange}}) {
        show();
        EXPECT_EQ(GameUI::Instance()->GetDeckUI()->CardItemsData().at(2)->itemType, last);
        EXPECT_FALSE(Manager().HasCardInQueue());
    }
}

TEST_F(GameManagerTest, AnItemIsJudgedWhereItIsHeading) {
    driver.Start();
    const Ref<DeckItem> tower = driver.Hold("Cannon");
    const Vec3 free = tower->Position();
    // The item has only just set off and still lies over the free cell, yet Confirm refuses it
    // because the move ends on the road.
    tower->DoMove(driver.RoadPoint(2), 1.5f, Ease::Linear);
    EXPECT_FALSE(driver.Confirm());
    tower->DoMove(free, 1.5f, Ease::Linear);
    // The reverse case: Confirm accepts at once and the item already counts as standing on its
    // target cell, without waiting for the 1.5 seconds of the move.
    EXPECT_TRUE(driver.Confirm());
    EXPECT_EQ(CellOf(tower->Position()), CellOf(free));
}

TEST_F(GameManagerTest, ATapCarriesTheHeldItemAcrossTheBoardButNotIntoTheSky) {
    driver.Start();
    const Ref<DeckItem> tower = driver.Hold("Cannon");
    const Vec3 tile = LevelManager::Instance()->Tiles().front()->Position();
    Wait(1);
    finger.Tap(Vec2(Camera::Main()->WorldToScreenPoint(tile)));
    Wait(1);
    EXPECT_EQ(CellOf(tower->Position()), CellOf(tile));
    const auto x = [](const Ref<Tile>& each) { return each->Position().x; };
    const Vec3 edge = std::ranges::max(LevelManager::Instance()->Tiles(), {}, x)->Position();
    // One unit beyond the tile with the greatest x, so no tile lies under this point. The second
    // point is a fixed share of the screen, near a corner.
    const Vec2 besideTheBoard(Camera::Main()->WorldToScreenPoint(edge + Vec3(1, 0, 0)));
    for (const Vec2& sky : {besideTheBoard, Vec2(0.16f, 0.14f) * Screen::Size()}) {
        finger.Tap(sky);
        Wait(1);
        // The item must stay on the tile of the first tap, not jump to the nearest edge.
        EXPECT_EQ(CellOf(tower->Position()), CellOf(tile));
    }
}

TEST_F(GameManagerTest, AnExtraFieldClosesItsOfferThoughItDestroysItself) {
    driver.Start();
    const size_t tiles = LevelManager::Instance()->Tiles().size();
    Manager().SuggestCards();
    const auto x = [](const Ref<Tile>& tile) { return tile->GetTransform()->Position().x; };
    const Vec3 edge = std::ranges::max(LevelManager::Instance()->Tiles(), {}, x)->GetTransform()->Position();
    // Held at the outermost cell, where new tiles can join the board. Confirming adds them and
    // removes the held item, and the offer must be closed all the same.
    driver.Hold("ExtraField", SnapToCell(edge));
    ASSERT_TRUE(driver.Confirm());
    Wait(1);
    EXPECT_FALSE(Manager().HasCardInQueue());
    EXPECT_GT(LevelManager::Instance()->Tiles().size(), tiles);
}

TEST_F(GameManagerTest, AReviveRaisesTheHallHitsTheFieldAndOpensTheOfferEarnedMeanwhile) {
    driver.Start();
    FellHall();
    // Earned while the hall is down, so it must wait behind the revival and open at the end of
    // this test.
    Manager().SuggestCards();
    EXPECT_FALSE(CanSaveCurrentChapter());
    ASSERT_TRUE(WaitForState(GameState::ReviveConfirmation));

    std::vector<Ref<BaseEnemy>> enemies;
    // Twelve are more than the revival strikes at once, which leaves time to kill one and add
    // another while the blow is still going round.
    for (int i = 0; i < 12; ++i)
        enemies.push_back(driver.SpawnEnemy(EnemyType::Infantry));
    const auto hit = [&] {
        return std::ranges::count_if(enemies, [](auto enemy) { return enemy->CurrentHealth() < enemy->MaxHealth(); });
    };
    Manager().SetState(GameState::PlayAfterRevive);
    // The blow is spread over several frames: two enemies are hit within the call itself, the
    // others during the steps that follow.
    EXPECT_EQ(hit(), 2);
    // The last enemy dies before its turn comes, so 12 - 1 = 11 wounded remain to be counted. The
    // newcomer arrives after the revival and must be left out.
    enemies.back()->InstantDieForReal();
    const Ref<BaseEnemy> newcomer = driver.SpawnEnemy(EnemyType::Infantry);
    Step(4);
    EXPECT_EQ(newcomer->CurrentHealth(), newcomer->MaxHealth());
    EXPECT_EQ(hit(), 11);
    EXPECT_TRUE(WaitForState(GameState::SuggestCard));
    EXPECT_TRUE(Manager().IsMainhallAlive());
}

TEST_F(GameManagerTest, TheClockCountsGameTimeOnly) {
    driver.Start();
    const auto secondsIn = [this](double realSeconds) {
        const DateTime start = GameTimer::Instance()->CurrenTime();
        Wait(realSeconds);
        return (GameTimer::Instance()->CurrenTime() - start).TotalSeconds();
    };
    Time::SetScale(2);
    // Ten real seconds at double speed are twenty on the game clock. In a pause the clock must not
    // move at all, hence the exact comparison with 0.
    EXPECT_NEAR(secondsIn(10), 20, 1);
    Manager().SetState(GameState::Pause);
    EXPECT_EQ(secondsIn(10), 0);
}

TEST_F(GameManagerTest, EpicEnemiesAreRaisedByAPercentage) {
    driver.Start();
    const Vec3 entrance = PathManager::Instance()->GetEndPositionFirstPath();
    const float plain = driver.SpawnEnemy(EnemyType::Infantry)->MaxHealth();
    // The last argument makes the enemy epic. The rise is a factor on the plain health: 100 would
    // become 135.
    EXPECT_FLOAT_EQ(SpawnManager::Instance()->SpawnEnemy(entrance, EnemyType::Infantry, 1, 1, true)->MaxHealth(),
                    plain * 1.35f);
}

TEST_F(GameManagerTest, AnEarlyCallPreviewsFirstThenHealsAndMovesTheClock) {
    StartWaves({Wave(WaveStartCondition::AllEnemiesDied), Wave(WaveStartCondition::AllEnemiesDied)});
    AppData::Instance()->enemyResources->enemyConfig.nextWaveInterval = 20;
    ClearFirstWave();
    Wait(2);
    const Ref<WaveLoadingView> view = Waves().WaveLoadingView();
    // The first tap opens the preview and leaves the wave index at 0; the second tap, below, calls
    // the wave.
    finger.Tap(view->EndLoadingButton());
    EXPECT_TRUE(view->IsWavePreviewOpen());
    EXPECT_EQ(Waves().CurrentWaveIndex(), 0);

    Wait(2);
    // With the health at 1, nearly all that is measured after the tap comes from the healing.
    Hall().SetHealth(1);
    const DateTime before = GameTimer::Instance()->CurrenTime();
    finger.Tap(view->EndLoadingButton());
    EXPECT_EQ(Waves().CurrentWaveIndex(), 1);
    EXPECT_NEAR(Hall().Health() / Hall().HealthComponent()->MaxHealth(), 0.77, 0.06);
    // Part of the 20 second countdown has run by the second tap, two waits of 2 seconds among it.
    // The clock is expected to jump ahead by about the remaining 15 within that one tap.
    EXPECT_NEAR((GameTimer::Instance()->CurrenTime() - before).TotalSeconds(), 15, 1);
}

TEST_F(GameManagerTest, TwoQuickTapsCallAWaveAlsoWhereTheBoardWasMoved) {
    driver.Start();
    const Vec2 middle = Screen::Size() / 2.0f;
    finger.Drag(middle, middle * Vec2(1.5f, 0.8f));
    Waves().WaveLoadingView()->Show(WaveLoadingMode::EarlyCall);
    Wait(1);
    const int wave = Waves().CurrentWaveIndex();
    // Looked up after the drag, since the button moves with the board, and then used for both
    // taps, as a player would tap twice on one spot.
    const Vec2 call = finger.PointOn(Waves().WaveLoadingView()->EndLoadingButton());
    finger.Tap(call);
    Wait(0.3);
    EXPECT_EQ(Waves().CurrentWaveIndex(), wave);
    finger.Tap(call);
    EXPECT_EQ(Waves().CurrentWaveIndex(), wave + 1);
}

TEST_F(GameManagerTest, ACountdownWaitsForTheRevive) {
    StartWaves({Wave(WaveStartCondition::AllEnemiesDied), Wave(WaveStartCondition::AllEnemiesDied)});
    AppData::Instance()->enemyResources->enemyConfig.nextWaveInterval = 1;
    ClearFirstWave();
    FellHall();
    // Five seconds are far longer than the interval of 1, so an index still at 0 shows that the
    // countdown stands still while the hall is down.
    Wait(5);
    EXPECT_EQ(Waves().CurrentWaveIndex(), 0);
    Hub().OverrideCurrency(50, CurrencyType::Gem);
    finger.Tap("Revive/gems");
    EXPECT_TRUE(WaitUntil([] { return Waves().CurrentWaveIndex() == 1; }, 5));
}

TEST_F(GameManagerTest, AHallThatFallsWithTheLastEnemyIsRevivedBeforeTheBattleIsWon) {
    StartWaves({Wave(WaveStartCondition::AllEnemiesDied)});
    WaitForEnemies(1);
    const Ref<BaseEnemy> last = EnemyManager::Instance()->ActiveEnemies().front();
    // No frame passes between the fall and the removal of the last enemy, so defeat and victory
    // become due together. The revival goes first, and the victory follows once it is accepted.
    FellHall();
    EnemyManager::Instance()->RemoveEnemy(last, false);
    Wait(4);
    EXPECT_EQ(Manager().GameState(), GameState::ReviveConfirmation);
    Manager().SetState(GameState::PlayAfterRevive);
    EXPECT_TRUE(WaitForState(GameState::Win));
}

TEST_F(GameManagerTest, EnemiesComeAtTheIntervalOfTheEnemyTuning) {
    StartWaves({Wave(WaveStartCondition::AllEnemiesDied), Wave(WaveStartCondition::AllEnemiesDied, 3)});
    ClearFirstWave();
    // Set after the first wave and before the second, whose three units are the ones spaced by it.
    // One second after the first unit there is still one; the next is due after two.
    AppData::Instance()->enemyResources->enemyConfig.spawnInterval = 2;
    WaitForEnemies(1);
    Wait(1);
    EXPECT_EQ(Manager().FindExistingEnemies().size(), 1u);
    WaitForEnemies(2);
}

TEST_F(GameManagerTest, AFasterGameDoesNotThinAWaveOut) {
    StartWaves({Wave(WaveStartCondition::AllEnemiesDied, 21)});
    AppData::Instance()->enemyResources->enemyConfig.spawnInterval = 0.6f;
    WaitForEnemies(1);
    const double first = Time::Now();
    Time::SetScale(8);
    ASSERT_TRUE(WaitUntil([] { return Scenes::Find<WaveSpawner>()->HasSpawnedAll(); }));
    // 21 units have 20 gaps, so the last is due 20 * 0.6 = 12 game seconds after the first. At
    // speed 8 that is 1.5 real seconds, and a spawner that dropped the rest of a frame at each
    // unit would come out late.
    EXPECT_NEAR(Time::Now() - first, 20 * 0.6, 0.2);
}

TEST_F(GameManagerTest, WavesFollowTheirConditions) {
    StartWaves({Wave(WaveStartCondition::EnemiesSpawnEnd), Wave(WaveStartCondition::TimePassed),
                Wave(WaveStartCondition::EnemiesSpawnEnd)});
    std::string heard;
    Waves().SubscribeEndWave(&Manager(), [&] { heard += "wave "; });
    Waves().SubscribeEndGame(&Manager(), [&] { heard += EnumName(Manager().GameState()); });
    const Ref<WaveLoadingView> view = Waves().WaveLoadingView();
    // With the preview off, a single press calls the wave. Two enemies then stand on the field,
    // since the first wave has not been killed.
    view->SetWavePreviewEnabled(false);
    ASSERT_TRUE(WaitUntil([&] { return view->IsActive(); }));
    Wait(0.5);
    view->HandleNextWavePress();
    WaitForEnemies(2);

    driver.KillAllEnemies();
    const double cleared = Time::Now();
    ASSERT_TRUE(WaitUntil([] { return Waves().CurrentWaveIndex() == 2; }, 60));
    // The third wave is due 14 game seconds after the kill, written as the sum of its separate
    // delays.
    EXPECT_NEAR(Time::Now() - cleared, 1 + 3 + 10, 0.2);
    WaitForEnemies(1);
    driver.KillAllEnemies();
    EXPECT_TRUE(WaitForState(GameState::Win));
    // Three waves report two wave ends, as the last one is announced as the end of the game. That
    // call comes while the state is still Play, before Win is set.
    EXPECT_EQ(heard, "wave wave Play");
}

TEST_F(GameManagerTest, ThePortalMakesWayForARoadCardWhileItsWaveSpawns) {
    // Thirty units keep the wave spawning through the whole test, so the portal has a reason to be
    // open before and after the card.
    StartWaves({Wave(WaveStartCondition::AllEnemiesDied, 30)});
    WaitForEnemies(1);
    const Ref<EnemyEntrance> portal = Waves().GetComponentInChildren<EnemyEntrance>(true);
    EXPECT_TRUE(portal->IsActive());
    driver.Hold("Straight");
    Wait(0.5);
    EXPECT_FALSE(portal->IsActive());
    ASSERT_TRUE(driver.Confirm());
    EXPECT_TRUE(portal->IsActive());
    // The confirmed road moves the end of the first path, and the portal must reopen there, not at
    // its old place.
    EXPECT_LT(Distance(portal->GetTransform()->Position(), PathManager::Instance()->GetEndPositionFirstPath()), 0.4f);
}

TEST_F(GameManagerTest, AllKillsBeforeTheLastWaveBringEveryPlannedCard) {
    constexpr int kChapter = 15;
    driver.Start({.chapter = kChapter, .waves = true});
    const ExperiencePlan& plan = Waves().GetComponent<ExperienceBar>()->Plan();
    const std::vector<WaveData>& waves = AppData::Instance()->GetChapters().at(kChapter)->waveConfig.waveEnemyDatas;
    const int offers = Manager().totalCardSuggestCount;
    // Stops before the last wave: the experience of the earlier ones alone must bring every
    // planned offer and leave the bar empty.
    for (size_t wave = 0; wave + 1 < waves.size(); ++wave) {
        for (int kill = 0; kill < CountUnits(waves[wave].waveEnemyDatas); ++kill)
            Waves().OnGainXP(plan.ForWave(wave).xpPerNormalEnemyInWave);
        for (int kill = 0; kill < CountUnits(waves[wave].waveBossDatas); ++kill)
            Waves().OnGainXP(plan.ForWave(wave).xpPerBossInWave);
    }
    // The condition is never true, so this waits the full 3 seconds. Setting the scale at each
    // check keeps time running although the open offers would stop it.
    WaitUntil([] { return Time::SetScale(1), false; }, 3);
    EXPECT_EQ(Manager().totalCardSuggestCount - offers, DrawCardSystem::Instance()->CardSuggestions());
    EXPECT_LT(GameUI::Instance()->GetHeaderUI()->XpFillAmount(), 0.01f);
}

TEST_F(GameManagerTest, ALargeGainOfExperienceBringsItsOffersOneAfterAnother) {
    driver.Start();
    int targets = 0;
    Waves().SubscribeIndexSuggesst(&Manager(), [&] { ++targets; });
    // Enough for two offers with half of a third left over. They must open one at a time, each
    // after the one before is closed, and the remaining half opens nothing.
    Waves().OnGainXP(2.5f * Waves().GetComponent<ExperienceBar>()->Plan().totalScoreToSuggest);
    for (int offer = 1; offer <= 2; ++offer) {
        Wait(1);
        EXPECT_EQ(targets, offer);
        EXPECT_EQ(Manager().RemainCardSuggestCount(), 1);
        Manager().DoneSuggestCard();
    }
    Wait(1);
    EXPECT_FALSE(Manager().HasCardInQueue());
}

TEST_F(GameManagerTest, FaultyEntriesCannotStallAWave) {
    WaveData wave = Wave(WaveStartCondition::AllEnemiesDied, 1, 2);
    // Spawn points 2 and 7 must both fall back to the first path, which the distance check below
    // confirms, and the boss of type None must yield no unit.
    wave.waveEnemyDatas.push_back({EnemyType::Infantry, 7, 1, 1});
    wave.waveBossDatas.push_back({BossType::None, 1, 1, 1});
    StartWaves({wave});
    WaitForEnemies(2);
    for (const Ref<IKillable>& unit : Manager().FindExistingEnemies())
        EXPECT_LT(DistanceXZ(unit->GetTransform()->Position(), PathManager::Instance()->GetEndPositionFirstPath()), 2);
    Manager().InstantKillAllEnemies();
    // Winning shows that the wave does not go on waiting for the boss that never came.
    EXPECT_TRUE(WaitForState(GameState::Win));
}

TEST_F(GameManagerTest, AWaveWithoutEnemiesIsBeatenAtOnce) {
    // Covers each start condition that these tests use. The final index of 3 shows that the four
    // waves were gone through in turn.
    StartWaves({Wave(WaveStartCondition::AllEnemiesDied, 0), Wave(WaveStartCondition::EnemiesSpawnEnd, 0),
                Wave(WaveStartCondition::TimePassed, 0), Wave(WaveStartCondition::AllEnemiesDied, 0)});
    EXPECT_TRUE(WaitUntil([] { return Manager().GameState() == GameState::Win; }, 60));
    EXPECT_EQ(Waves().CurrentWaveIndex(), 3);
}

TEST_F(GameManagerTest, TheDeckReportPadsASingleAbility) {
    BootTo(foundation::SceneType::MainMenu);
    // Cut to one ability, the report still lists two: the second has the same keys with null
    // values, so its shape does not depend on the deck.
    CurrentDeck().PlayerAbilities->Items().resize(1);
    const Json abilities = Json::Parse(BattleAnalytics::ActiveDeckJson())["abilities"];
    ASSERT_EQ(abilities.Size(), 2u);
    EXPECT_EQ(abilities.Items()[1].Dump(), R"({"CardType":null,"RarityType":null,"Level":null})");
}

} // namespace
} // namespace battle
