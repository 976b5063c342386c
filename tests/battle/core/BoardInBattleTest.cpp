#include "battle/core/board/LevelManager.h"
#include "battle/core/board/TurretManager.h"
#include "battle/core/draw/DrawCardSystem.h"
#include "battle/core/hall/MainHall.h"
#include "battle/enemies/damage/Health.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/ui/results/stats/DamageStatsService.h"
#include "support/BattleTest.h"

namespace battle {

namespace {

class BoardInBattleTest : public support::BattleTest {
protected:
    static Ref<MainHall> Hall() { return LevelManager::Instance()->MainHall(); }
    static void StrikeHall(float amount) { Hall()->TakeDamage({amount, ClassType::None, false, Vec3(0)}); }
};

TEST_F(BoardInBattleTest, TheHallShootsOnlyAtTheLastTwoRoadsAndIsStruckInReturn) {
    driver.Start();
    const int full = Hall()->Health();
    const Ref<BaseEnemy> enemy = driver.SpawnEnemy(EnemyType::Infantry);
    const Ref<Health> health = enemy->GetComponent<Health>();
    health->Init(100'000);
    ASSERT_TRUE(WaitUntil([&] { return health->GetCurrentHealth() < health->GetMaxHealth(); }));
    EXPECT_LT(Distance(enemy->GetTransform()->Position(), Hall()->Position()), 2.6f);
    EXPECT_TRUE(WaitUntil([&] { return Hall()->Health() < full; }));
}

TEST_F(BoardInBattleTest, AFallenHallOffersARevivalAndIsSafeWhileItRises) {
    driver.Start();
    const int full = Hall()->Health();
    StrikeHall(1e6f);
    Wait(2.9);
    EXPECT_EQ(Manager().GameState(), GameState::Play);
    Wait(0.3);
    EXPECT_EQ(Manager().GameState(), GameState::ReviveConfirmation);

    LevelManager::Instance()->ReviveMainHall();
    StrikeHall(100);
    EXPECT_EQ(Hall()->Health(), full);
    Wait(3.1);
    StrikeHall(100);
    EXPECT_EQ(Hall()->Health(), full - 100);

    Manager().ReviveCounter = GameManager::ReviveAmount;
    StrikeHall(1e6f);
    Step(2);
    EXPECT_EQ(Manager().GameState(), GameState::Lose);
}

TEST_F(BoardInBattleTest, TowersOfATypeShareALevelThatOutlastsThem) {
    driver.Start();
    const Ref<TurretManager> registry = TurretManager::Instance();
    const Ref<BaseTurret> first = driver.PlaceTower(TurretType::Cannon);
    for (int i = 0; i < 6; ++i)
        registry->UpgradeTurrets(TurretType::Cannon);
    const Ref<BaseTurret> second = driver.PlaceTower(TurretType::Cannon);
    EXPECT_EQ(first->UpgradeLevel(), 5);
    EXPECT_EQ(second->StatValueOf(StatTypes::Damage), first->StatValueOf(StatTypes::Damage));

    registry->DestroyTurretsInRange(Hall()->GetTransform(), 100, 1);
    registry->DestroyTurret(first);
    EXPECT_THAT(registry->Turrets(), testing::ElementsAre(second));
    const auto entries = DamageStatsService::GetSnapshot().Entries;
    const auto cannon = std::ranges::find(entries, TurretType::Cannon, &DamageStatsEntry::TurretType);
    ASSERT_NE(cannon, entries.end());
    EXPECT_EQ(cannon->ActiveCount, 1);

    second->Owner()->Destroy();
    Step();
    EXPECT_TRUE(registry->Turrets().empty());
    EXPECT_EQ(registry->GetTurretCurrentLevel(TurretType::Cannon), 5);
}

TEST_F(BoardInBattleTest, OffersWalkThePlanAndTheFirstRefreshBringsOtherTowers) {
    driver.Start();
    const Ref<DrawCardSystem> draw = DrawCardSystem::Instance();
    draw->EnterNextStep();
    for (int offer = 0; offer < 3; ++offer) {
        EXPECT_EQ(draw->ActiveChunk().kind, EChunkType::Initial);
        EXPECT_FLOAT_EQ(draw->LerpPosition(), offer / 3.0f);
        const CardKeys offered = draw->GetSuggestionCard();
        for (const std::string& key : draw->GetRefreshedCard()) {
            // An extra field may stand in for a road in any offer.
            if (key != "ExtraField") EXPECT_THAT(offered, testing::Not(testing::Contains(key)));
        }
        draw->EnterNextStep();
    }
    EXPECT_EQ(draw->ActiveChunk().kind, EChunkType::Normal);
    EXPECT_EQ(draw->LerpPosition(), 0);
}

} // namespace

} // namespace battle
