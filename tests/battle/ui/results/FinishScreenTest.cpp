#include "app/NavigationManager.h"
#include "battle/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/ui/results/FinishMessageView.h"
#include "battle/ui/results/FinishRewards.h"
#include "battle/ui/results/ItemRewardUI.h"
#include "battle/ui/results/stats/DamageStatsPresentationFactory.h"
#include "engine/ui/Text.h"
#include "menu/share/ScreenShotCameraController.h"
#include "platform/Preferences.h"
#include "platform/headless/RecordingSystemUi.h"
#include "support/BattleTest.h"

namespace battle {

namespace {

class FinishScreenTest : public support::BattleTest {
protected:
    static std::string TextOf(std::string_view path) {
        return support::Finger::Find(path)->GetComponent<Text>()->GetText();
    }
};

TEST_F(FinishScreenTest, CountsLikeRewardsTogetherInTheOrderTheyCame) {
    driver.Start();
    DataRewardResult result;
    result.coinReward = 40;
    result.GemReward = 5;
    result.turretRewards = {{TurretType::Tesla, RarityType::Rare},
                            {TurretType::Tesla, RarityType::Common},
                            {TurretType::Tesla, RarityType::Rare}};
    result.blueprintItems = {{TurretType::Mortar, 2}, {TurretType::Cannon, 7}, {TurretType::Mortar, 3}};

    std::vector<std::pair<RewardType, int>> listed;
    for (const RewardItemViewData& item : BuildRewardItemData(result))
        listed.emplace_back(item.RewardType, item.Value);
    using enum RewardType;
    EXPECT_EQ(listed, (decltype(listed){{Coin, 40}, {Turret, 2}, {Turret, 1}, {Blueprint, 5}, {Blueprint, 7}}));
}

TEST_F(FinishScreenTest, AWinIsShownSharedAndLeadsBackToTheMenu) {
    driver.Start({.chapter = 1});
    driver.SpawnEnemy(EnemyType::Infantry);
    Wait(2);
    driver.KillAllEnemies();
    Wait(2);
    Manager().SetState(GameState::Win);
    ASSERT_TRUE(WaitUntil([] { return support::Finger::CanPress("Finish/continue"); }));
    Wait(2);
    EXPECT_EQ(TextOf("Finish/title"), "Victory!");
    EXPECT_EQ(TextOf("Finish/kills/value"), "1");
    EXPECT_FALSE(Scenes::FindAll<ItemRewardUI>().empty());

    finger.Tap("Finish/share");
    const auto& shares = platform::RecordingSystemUi::Of(Device()).shares;
    ASSERT_EQ(shares.size(), 1u);
    EXPECT_TRUE(shares[0].text.starts_with("Check out my defense stats! #bastionfall \n Android:"));
    const auto card = Scenes::Find<menu::ScreenShotCameraController>(true);
    EXPECT_EQ(card->Owner()->FindDescendant("chapter")->GetComponent<Text>()->GetText(), "Chapter 2");

    finger.Tap("Finish/continue");
    WaitForScene(foundation::SceneType::MainMenu);
}

TEST_F(FinishScreenTest, OneMoreTapInTheBattleDoesNotThrowTheResultAway) {
    driver.Start({.chapter = 2});
    Manager().SetState(GameState::Lose);
    ASSERT_TRUE(WaitUntil([] { return bool(support::Finger::Find("Finish/continue")); }));
    for (int tap = 0; tap < 3; ++tap) {
        finger.Tap(RectTransform::Of(support::Finger::Find("Finish/continue"))->ScreenRect().Center());
        Wait(0.3);
    }
    Wait(1);
    EXPECT_TRUE(support::Finger::CanPress("Finish/continue"));
}

TEST_F(FinishScreenTest, ASlotCountsUpFromItsReward) {
    driver.Start({.chapter = 1});
    Await(Scenes::Find<FinishMessageView>(true)->Show(0, 1, false, DataRewardResult{.coinReward = 999}, false));
    Scenes::Find<ItemRewardUI>()->SetValue();
    EXPECT_EQ(TextOf("Finish/Slot/amount"), "x 1,000");
}

TEST_F(FinishScreenTest, StatisticsCreditOnlyTheHealthRemovedAndSurviveASave) {
    driver.Start();
    const Ref<BaseEnemy> enemy = driver.SpawnEnemy(EnemyType::Infantry);
    ASSERT_TRUE(WaitUntil([&] {
        enemy->TakeDamage({1, ClassType::None, false, {}});
        return DamageStatsService::GetSnapshot().UntrackedDamage > 0;
    }));
    const float overkill = 1e6f;
    enemy->TakeDamage(
        {overkill, ClassType::None, false, {}, {DamageSourceKind::Turret, TurretType::Tesla, {}, 3, 6, {}}});
    driver.PlaceTower(TurretType::Cannon);

    const DamageStatsSaveData saved = DamageStatsService::CreateSaveData();
    DamageStatsService::ResetRun();
    DamageStatsService::RestoreRun(saved);
    DamageStatsService::RestoreRun(std::nullopt);

    const DamageStatsSnapshot snapshot = DamageStatsService::GetSnapshot();
    ASSERT_GE(snapshot.Entries.size(), 2u);
    EXPECT_EQ(snapshot.UntrackedDamage, 1);
    EXPECT_LT(snapshot.TotalDamage, overkill);
    EXPECT_EQ(snapshot.Entries[0].TurretType, TurretType::Tesla);
    EXPECT_EQ(snapshot.Entries[0].DamagePercent, 1);
    EXPECT_EQ(snapshot.Entries[0].DisplayLevel, 3);
    EXPECT_EQ(snapshot.Entries[1].TurretType, TurretType::Cannon);
    EXPECT_EQ(snapshot.Entries[1].ActiveCount, 1);
}

TEST(DamageShare, RoundsHalvesToEvenAndNeverShowsZero) {
    EXPECT_EQ(DamageStatsPresentationFactory::FormatShare(0.004f), "<1%");
    EXPECT_EQ(DamageStatsPresentationFactory::FormatShare(0.125f), "12%");
    EXPECT_EQ(DamageStatsPresentationFactory::FormatShare(0.375f), "38%");
}

} // namespace

} // namespace battle
