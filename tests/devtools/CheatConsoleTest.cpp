#include "devtools/console/CheatConsole.h"

#include "app/time/TimeManager.h"
#include "battle/damage/Health.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/hall/MainHall.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/cards/CardFamily.h"
#include "data/save/UserProfile.h"
#include "devtools/console/CheatConsoleCardSuggestion.h"
#include "devtools/text/GameConsole.h"
#include "engine/core/Strings.h"
#include "foundation/config/BuildConfig.h"
#include "support/BattleDriver.h"
#include "support/ConsoleAccess.h"
#include "support/GameTest.h"
#include "support/MenuPlayer.h"

namespace devtools {
namespace {

using foundation::SceneType;
using support::BattleDriver;
using support::Finger;

class CheatConsoleTest : public support::GameTest {
protected:
    void BootToMenu() {
        BootTo(SceneType::MainMenu);
        support::MenuPlayer(*this).Settle();
    }
    void Tap(const std::string& name) { finger.TapWhenReady("CheatConsole/" + name, 1); }
    void Fill(const std::string& field, const std::string& text) {
        Tap(field);
        finger.Type(text);
    }
    static Cards<TurretItem>& Collection() { return CurrentInventory().GetCollectionTurrets(); }
    static bool AsksPassword() { return Finger::CanPress("QA Access Panel/ConfirmButton"); }
};

TEST_F(CheatConsoleTest, OpensOnlyForTheWholeGestureAndTheRightPassword) {
    support::BootToEmptyScene(*this);
    support::MakeConsoleGesture(*this);
    EXPECT_FALSE(AsksPassword()) << "no password is set";

    support::SetConsolePassword(*this, "right");
    support::MakeConsoleGesture(*this, 9, 4);
    support::MakeConsoleGesture(*this, 10, 2.8);
    EXPECT_FALSE(AsksPassword());

    support::MakeConsoleGesture(*this);
    support::EnterConsolePassword(*this, "Right");
    EXPECT_FALSE(AsksPassword());
    EXPECT_FALSE(Scenes::Find<CheatConsole>(true));

    support::MakeConsoleGesture(*this);
    support::EnterConsolePassword(*this, "right");
    EXPECT_TRUE(Finger::CanPress("CheatConsole/exit"));
}

TEST_F(CheatConsoleTest, ADevelopmentBuildThatLogsHasItWithoutAPassword) {
    foundation::BuildConfig::Current().buildMode = foundation::BuildMode::Debug;
    foundation::BuildConfig::Current().canShowLog = true;
    BootTo(SceneType::MainMenu);
    EXPECT_TRUE(Scenes::Find<CheatConsole>(true));
}

TEST_F(CheatConsoleTest, TheMenuPageChangesTheProfile) {
    BootToMenu();
    support::OpenCheatConsole(*this);
    EXPECT_FALSE(Finger::CanPress("CheatConsole/win"));
    const int64_t coins = CurrentProfile().earnedCoin;
    Fill("inputNumber", "2");
    Tap("confirm");
    EXPECT_EQ(CurrentProfile().earnedCoin, coins + 2);

    const size_t cards = Collection().size();
    Tap("turretTab");
    Fill("inputLevel", "70");
    Tap("confirm");
    ASSERT_EQ(Collection().size(), cards + 2);
    EXPECT_EQ(Collection().back()->level, 69);

    Tap("otherTab");
    Fill("chapterIndexInput", "5");
    Tap("chapterChange");
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 4);
    Fill("chapterIndexInput", "999");
    Tap("chapterChange");
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 4);
}

TEST_F(CheatConsoleTest, BattleCheatsLastUntilTheNextScene) {
    BattleDriver(*this).Start();
    support::OpenCheatConsole(*this);
    Tap("spawner");
    Tap("spawnEnemy");
    Tap("spawnBoss");
    Wait(2);
    EXPECT_EQ(BattleDriver::Manager().FindExistingEnemies().size(), 2u);

    Tap("mainHallInvulnerable");
    const auto hall = Scenes::Find<battle::MainHall>();
    const int health = hall->Health();
    const battle::DamageDto hit(5, ClassType::None, false, Vec3(0));
    hall->TakeDamage(hit);
    EXPECT_EQ(hall->Health(), health);
    Tap("mainHallInvulnerable");
    hall->TakeDamage(hit);
    EXPECT_LT(hall->Health(), health);
    Tap("damageEnemies");
    Wait(4);
    EXPECT_TRUE(BattleDriver::Manager().FindExistingEnemies().empty());

    Tap("spawnWaveEnemies");
    Tap("cards");
    Tap("cardSuggestionToggle");
    BattleDriver::Manager().SuggestCards();
    EXPECT_FALSE(BattleDriver::Manager().HasCardInQueue());
    for (const char* offer : {"turretCardGroup2", "turretUpgradeGroup1", "abilityUpgrade", "road", "misc"})
        Tap(offer);
    EXPECT_EQ(BattleDriver::Manager().GameState(), battle::GameState::SuggestCard);
    EXPECT_FALSE(BattleDriver::Manager().spawnsWaves);

    MyScene::LoadMenu();
    WaitForScene(SceneType::MainMenu);
    EXPECT_FALSE(Finger::CanPress("CheatConsole/exit"));
}

TEST_F(CheatConsoleTest, TheBattlePageGivesGemsSpawnsOnSpaceAndWins) {
    BattleDriver(*this).Start();
    support::OpenCheatConsole(*this);
    const auto gems = CurrentProfile().earnedGem;
    Tap("addGem");
    EXPECT_EQ(CurrentProfile().earnedGem, gems + 1000);
    Tap("exit");
    finger.Type(" ");
    Step();
    EXPECT_EQ(BattleDriver::Manager().FindExistingEnemies().size(), 1u);
    Tap("cheats");
    Tap("win");
    EXPECT_EQ(BattleDriver::Manager().GameState(), battle::GameState::Win);
}

TEST_F(CheatConsoleTest, APerformanceSessionPutsTheProfileBack) {
    BattleDriver driver(*this);
    driver.Start({.chapter = 1});
    driver.PlaceTower(TurretType::Vulcan);
    support::OpenCheatConsole(*this);
    Tap("savePerformance");
    battle::SaveChapterController::Clear();
    MyScene::LoadMenu();
    WaitForScene(SceneType::MainMenu);
    Wait(1);
    CurrentInventory().currentChapter = 0;
    std::erase_if(CurrentDeckList<TurretItem>().Items(),
                  [](auto& card) { return card->turretType == TurretType::Vulcan; });
    const int deckSize = CurrentDeckList<TurretItem>().Count();

    Tap("cheats");
    Tap("otherTab");
    Tap("loadPerformanceChapter");
    WaitForScene(SceneType::Game);
    Wait(2);
    EXPECT_EQ(CurrentInventory().currentChapter, 1);
    EXPECT_TRUE(CurrentDeckList<TurretItem>().HasEqual(TurretType::Vulcan));
    battle::SaveChapterController::Clear();
    MyScene::LoadMenu();
    WaitForScene(SceneType::MainMenu);
    EXPECT_EQ(CurrentInventory().currentChapter, 0);
    EXPECT_EQ(CurrentDeckList<TurretItem>().Count(), deckSize);
}

TEST_F(CheatConsoleTest, ARoadOfferRepeatsOnlyTheLastType) {
    const auto keys = CheatConsoleCardSuggestion::PickRandomRoadCards({RoadType::U, RoadType::Shift, RoadType::U});
    EXPECT_NE(keys.at(0), keys.at(1));
    EXPECT_EQ(keys.at(1), keys.at(2));
    EXPECT_EQ(CheatConsoleCardSuggestion::PickRandomRoadCards({}), std::vector<std::string>(3, "Straight"));
}

TEST_F(CheatConsoleTest, TheTextConsoleAddsOnlyWellFormedCards) {
    BootToMenu();
    support::OpenCheatConsole(*this);
    const size_t cards = Collection().size();
    Tap("textConsole");
    Fill("command", "add_turret_5_3_10");
    Tap("run");
    ASSERT_EQ(Collection().size(), cards + 1);
    EXPECT_TRUE(AreCardsEqual(*Collection().back(), {TurretType::Vulcan, RarityType::Rare, {}, 10}));

    for (const char* text :
         {"add_turret_Cannon_Rare", "add_turret_Cannon_Rare_x", "add_turret_cannon_Rare_1", "add_turret_Cannon_99_1",
          "add_turret_Cannon_Rare_-5", "add_turret_Cannon_Rare_30", "x add_turret_Cannon_Rare_1", "load_chapter_4"})
        GameConsole::ProcessInput(text);
    EXPECT_EQ(Collection().size(), cards + 1);
}

TEST_F(CheatConsoleTest, TheBattleGoesOnAfterAFreshOffer) {
    BattleDriver driver(*this);
    driver.Start();
    support::OpenCheatConsole(*this);
    Tap("cards");
    Tap("forceSuggest");
    Tap("exit");
    ASSERT_EQ(driver.Manager().GameState(), battle::GameState::SuggestCard);
    driver.Manager().DoneSuggestCard(); // as a played card does
    EXPECT_EQ(driver.Manager().GameState(), battle::GameState::Play);
}

TEST_F(CheatConsoleTest, SkippingTheTutorialLeadsToTheMenu) {
    BootTo(SceneType::Tutorial);
    support::OpenCheatConsole(*this);
    Tap("skipTutorial");
    support::FinishStartup(*this);
    EXPECT_TRUE(app::TimeManager::IsOnline().Value());
    EXPECT_TRUE(CurrentProfile().isPassedGameTutorial);
    EXPECT_EQ(CurrentProgression().lastUnlockedChapter, 9);
    EXPECT_GE(std::ssize(OwnedCards<TurretItem>()), PlayerTurrets::kDeckSize) << "a battle needs a full deck";
}

} // namespace
} // namespace devtools
