/*
 * Lets a robot play battles and judges them by the report it returns or by the state of the
 * managers afterwards. The fixture's tests run on a shared battle clock, while the digest test
 * builds a separate harness for each run, so that two runs can be compared from the same start.
 */
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/CurrentSave.h"
#include "support/BattleClock.h"
#include "support/BattleRobot.h"
#include "support/BattleTest.h"
#include "support/HeldBattle.h"
#include "support/PlayerStrength.h"

namespace battle {
namespace {

using support::BattleRobot;
using support::Strength;

class BattleRobotScenario : public support::BattleTest {
    support::BattleClock clock{*this};
};

TEST_F(BattleRobotScenario, AStrongPlayerWinsByTouchAndReturnsToTheMenu) {
    support::BootToBattle(*this, {.strength = Strength::max});
    BattleRobot robot(*this);
    // The condition holds from the first check, so the road count taken next is a baseline from
    // before the real play.
    robot.PlayUntil([] { return true; });
    const int roads = PathManager::Instance()->GetRoadCount();

    const support::BattleReport report = robot.Play();
    EXPECT_TRUE(report.isWin);
    EXPECT_EQ(report.wave, report.waveCount);
    EXPECT_GT(PathManager::Instance()->GetRoadCount(), roads);
    EXPECT_GT(TurretManager::Instance()->Turrets().size(), 3u);
    robot.LeaveFinishScreen();
    WaitForScene(foundation::SceneType::MainMenu);
}

TEST_F(BattleRobotScenario, AnIdlePlayerDeclinesTheReviveAndLoses) {
    support::BootToBattle(*this, {.chapter = 2});
    const support::BattleReport report = BattleRobot(*this, {.style = support::PlayStyle::idle}).Play();
    EXPECT_FALSE(report.isWin);
    EXPECT_EQ(report.hallShare, 0);
}

TEST_F(BattleRobotScenario, EarlierChaptersMakeAFairPlayerStronger) {
    const auto levelsAt = [this](int chapter) {
        // Starts from a new player each time, so that the levels given for chapter 1 do not add to
        // those counted for chapter 2.
        Reinstall();
        const auto edit = [&] { support::GiveStrength(*this, {.chapter = chapter, .strength = Strength::fair}); };
        support::InstallPlayer(*this, {.edit = edit});
        EXPECT_EQ(CurrentProgression().lastUnlockedChapter, chapter);
        int levels = 0;
        for (const TurretItemPtr& card : CurrentDeck().PlayerTurrets->Items())
            levels += card->level;
        return levels;
    };
    const int afterOne = levelsAt(1);
    EXPECT_GT(afterOne, 0);
    EXPECT_GT(levelsAt(2), afterOne);
}

TEST_F(BattleRobotScenario, AHeldBattleGoesOnFighting) {
    BootTo(foundation::SceneType::MainMenu);
    support::HeldBattle battle(*this, 30, 17);
    for (int frame = 0; frame < 300; ++frame)
        battle.Step();
    EXPECT_GT(battle.Kills(), 0);
    EXPECT_EQ(Manager().GameState(), GameState::Play);
    EXPECT_EQ(Time::Scale(), 4);
}

std::string DigestOf(uint64_t seed, bool takesPictures) {
    constexpr double kSecondsBetweenPictures = 60;
    const support::TempFolder pictures;
    support::Harness game({.seed = seed, .shotsFolder = takesPictures ? pictures.Path().string() : ""});
    support::BootToBattle(game, {});
    const auto watch = [&] {
        // The number of pictures taken sets the next due time: the first comes as soon as the
        // clock is above 0, the second after 60 seconds, the third after 120. Without a folder the
        // count has to stay 0, which the check after the battle confirms.
        if (Time::Now() > game.ShotCount() * kSecondsBetweenPictures) game.Shot("battle");
    };
    const std::string digest = BattleRobot(game, {.watch = watch}).Play().digest;
    EXPECT_TRUE(game.errors.empty());
    EXPECT_EQ(game.ShotCount() > 0, takesPictures);
    return digest;
}

TEST(BattleDigestScenario, TheSeedDecidesTheBattleAndPicturesDoNot) {
    const std::string digest = DigestOf(1, false);
    // Repeating the seed comes first: unless two plain runs agree, a difference in the run with
    // pictures would prove nothing. The last check shows that the digest does react to the seed.
    EXPECT_EQ(DigestOf(1, false), digest);
    EXPECT_EQ(DigestOf(1, true), digest);
    EXPECT_NE(DigestOf(2, false), digest);
}

} // namespace
} // namespace battle
