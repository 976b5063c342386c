/*
 * Plays battles to a win or a loss through the driver and checks what is left behind: a way back
 * to the main menu, the coins paid for kills, and the analytics lines. The payment test relaunches
 * the game before looking at the balance, so the money must not depend on the finish screen.
 * Report checks read the journal back from the device's files and compare parameters as dumped
 * JSON.
 */
#include "battle/board/LevelManager.h"
#include "battle/hall/MainHall.h"
#include "data/design/chapters/ChapterConfig.h"
#include "economy/rewards/BattleRewards.h"
#include "economy/rewards/RewardSystem.h"
#include "sandbox/analytics/Journal.h"
#include "support/BattleTest.h"

namespace battle {
namespace {

class BattleEndTest : public support::BattleTest {
protected:
    /// An empty text stands for a parameter that must be absent.
    void ExpectReport(const std::string& name, const std::map<std::string, std::string>& expected) {
        const std::vector<Json> lines = sandbox::Journal::Read(*Device().files);
        // Both name and service must match, so a line of the same name from another service is
        // passed over. The first match is the one compared.
        const auto line = std::ranges::find_if(
            lines, [&](const Json& line) { return line["name"] == Json(name) && line["service"] == Json("app"); });
        ASSERT_NE(line, lines.end()) << name;
        // Values are compared as JSON text, so the number 2 does not pass for the string "2". An
        // absent key has to dump like a default Json.
        for (const auto& [key, value] : expected)
            EXPECT_EQ((*line)["parameters"][key].Dump(), (value.empty() ? Json() : Json(value)).Dump()) << name << key;
    }
};

TEST_F(BattleEndTest, AMissingRewardStillLeadsOutOfTheBattle) {
    for (const GameState end : {GameState::Win, GameState::Lose}) {
        SCOPED_TRACE(EnumName(end));
        // Each ending gets its own installation, so nothing from the win can help the loss.
        Reinstall();
        driver.Start({.chapter = 2});
        // The reward system goes while the battle is running. The finish screen then has nothing
        // to show, yet its continue button must still work.
        economy::RewardSystem::Instance()->DestroyComponent();
        Step();
        Manager().SetState(end);
        Wait(10);
        if (end == GameState::Win) ExpectError("Reward was missing! at chapter 2");
        // The rate popup may or may not come up, and would cover the button tapped next.
        if (Navigation().IsOpenPopup(app::UIScreenName::RatePopup)) Navigation().CloseTopPopup();
        finger.TapWhenReady("Finish/continue");
        WaitForScene(foundation::SceneType::MainMenu);
    }
}

TEST_F(BattleEndTest, EveryKillIsPaidInFullHoweverTheBattleEnds) {
    for (const GameState end : {GameState::Win, GameState::Lose}) {
        SCOPED_TRACE(EnumName(end));
        Reinstall();
        const WaveData wave{.waveEnemyDatas = {{EnemyType::Infantry, 1, 1, 4}}};
        driver.Start({.waves = true, .edit = [&] { driver.SetWaves(0, {wave}); }});
        Manager().DoneSuggestCard();
        ASSERT_TRUE(WaitUntil([] { return Manager().FindExistingEnemies().size() == 4; }));
        const int64_t before = Hub().GetCurrencyBalance(CurrencyType::Coin);
        // The pool is read while the four enemies still live, and is what their deaths must add to
        // the balance.
        const int pool = economy::RewardSystem::Instance()->Battle().FullCoin();
        driver.KillAllEnemies();
        ASSERT_TRUE(WaitUntil([] { return Manager().FindExistingEnemies().empty(); }, 5));
        Manager().SetState(end);
        Step(3);
        Relaunch(); // nothing waits for the finish screen
        EXPECT_NEAR(Hub().GetCurrencyBalance(CurrencyType::Coin) - before, pool, 1);
    }
}

TEST_F(BattleEndTest, TheReportsNameTheChapterAndTheWave) {
    driver.Start({.chapter = 2});
    driver.SpawnEnemy(EnemyType::Infantry);
    Manager().LogChapterAbort();
    // With the revive counter at ReviveAmount, the hall's death must end in ChapterFail, which is
    // checked below.
    Manager().ReviveCounter = GameManager::ReviveAmount;
    LevelManager::Instance()->MainHall()->Die();
    Wait(5);
    ExpectReport("ChapterStart", {{"chapterData", "chapter_2_start"}, {"Chapter", "2"}, {"GameMode", "Normal"}});
    ExpectReport("WaveStart", {{"Wave", "0"}, {"Chapter", "2"}});
    ExpectReport("ChapterAborted", {{"chapterData", "chapter_2_complete"}, {"Wave", "0"}, {"source", "setting"}});
    ExpectReport("MainHallDestruction", {{"MinWave", ""}, {"MaxWave", "0"}});
    ExpectReport("ChapterFail", {{"chapterData", "chapter_2_lose"}});
}

} // namespace
} // namespace battle
