/*
 * Tests the bosses in the arena, first with checks that run for each boss type and then with one
 * test per special behaviour. Damage is mostly counted in blows, which is lost health divided by
 * the damage of the boss, so changes to the design values do not break the tests. Two blockers on
 * the same spot tell single strikes from area strikes: the one placed first takes the ordinary
 * blows, the second suffers just what hits everything.
 */
#include "Arena.h"
#include "battle/enemies/bosses/FreyaBoss.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"

namespace battle {
namespace {

using enum BossType;

class BossTest : public Arena {
protected:
    /// In blows of this boss.
    static float BlowsOn(Ref<Dummy> victim, Ref<BaseBoss> boss) { return victim->Lost() / boss->GetDamage(); }
};
class EveryBossTest : public Arena, public testing::WithParamInterface<BossType> {};

TEST_P(EveryBossTest, FightsItsWayToTheHallOnEitherPathAndPaysOnce) {
    for (const int path : {1, 2}) {
        SCOPED_TRACE(path);
        // Both rounds share one battle. The list of kills starts afresh for each path, while the
        // counters checked after the loop add up over both.
        kills.clear();
        const auto blocker = Block(path);
        const auto boss = SpawnBoss(GetParam(), path);
        ASSERT_TRUE(WaitUntil([&] { return blocker->Lost() > 0; }));
        blocker->Owner()->Destroy();
        EXPECT_TRUE(WaitForHallDamage());
        EXPECT_TRUE(WaitForHallDamage()) << "it goes on";

        Kill(*boss);
        // Dying again after the lethal hit, and once more after death, must not add a second name
        // to kills.
        boss->Die();
        ASSERT_TRUE(WaitUntil([&] { return boss->IsDead(); }));
        boss->InstantDie();
        // The reference turns false once the boss object has been destroyed.
        EXPECT_TRUE(WaitUntil([&] { return !boss; }));
        EXPECT_THAT(kills, testing::ElementsAre(EnumName(GetParam())));
    }
    // Bosses do not count towards TotalKill, yet each of the two deaths leaves the field empty.
    EXPECT_EQ(Field().TotalKill(), 0);
    EXPECT_EQ(emptyFields, 2);
}

TEST_P(EveryBossTest, IsSlowedStunnedPushedAndBurnt) {
    ExpectEffectsToWork(*SpawnBoss(GetParam()));
}

std::vector<BossType> AllBosses() {
    std::vector<BossType> types = EnumValues<BossType>();
    // None is a member of the enumeration but not a boss that could be spawned.
    std::erase(types, None);
    return types;
}

INSTANTIATE_TEST_SUITE_P(, EveryBossTest, testing::ValuesIn(AllBosses()),
                         [](const auto& info) { return EnumName(info.param); });

TEST_F(BossTest, TheLevelRowGivesHealthAndDamageButTheDesignSpeedWins) {
    // The speed of 9 is there to be ignored: the mover must use the MovementSpeed stat, while
    // health and damage come from the row.
    const BossLevelData row{.HP = 800, .Damage = 7, .MoveSpeed = 9};
    const auto boss = SpawnManager::Instance()->SpawnBoss({}, Juggernaut, 1, row, 1);
    EXPECT_EQ(boss->MaxHealth(), 800);
    EXPECT_EQ(boss->Mover()->Speed(), boss->GetStatOfType(StatTypes::MovementSpeed).statValue);
    const auto blocker = Block(1);
    ASSERT_TRUE(WaitUntil([&] { return blocker->Lost() > 0; }));
    EXPECT_EQ(blocker->Lost(), 7);
    boss->TakeDamage({400, ClassType::None, false, {}});
    // Sets the current health to 5000 even though 400 was left of a maximum of 800.
    boss->SetBasicHealthForTutorial();
    EXPECT_EQ(boss->CurrentHealth(), 5000);
}

TEST_F(BossTest, AFasterGameDoesNotWeakenIt) {
    const auto blocker = Block(1);
    const auto boss = SpawnBoss(Driller);
    // Counting starts after the first blow, so the walk to the blocker does not distort the rate.
    ASSERT_TRUE(WaitUntil([&] { return blocker->Lost() > 0; }));
    const auto blowsIn30Seconds = [&](float speed) {
        Time::SetScale(speed);
        const float before = BlowsOn(blocker, boss);
        // The same 30 game seconds at either speed, which is 3.75 real seconds at scale 8. One
        // blow of difference is allowed because the window may open anywhere between two blows.
        Wait(30 / speed);
        return BlowsOn(blocker, boss) - before;
    };
    const float usual = blowsIn30Seconds(1);
    EXPECT_NEAR(blowsIn30Seconds(8), usual, 1);
}

TEST_F(BossTest, AugustusStrikesEverythingWithEverySixthBlowEvenAfterASlow) {
    const auto front = Block(1);
    const auto second = Block(1);
    const auto boss = SpawnBoss(AugustusX);
    // Lasts 600 seconds, so the boss is still slowed throughout the fight.
    boss->Mover()->SlowDown(60, 600);
    for (const int rages : {1, 2}) {
        // The second blocker is hit by the area strike alone. When it has taken one blow the front
        // one has taken five single blows and that strike, so 6, and then 12 after the next.
        ASSERT_TRUE(WaitUntil([&] { return BlowsOn(second, boss) >= rages; }));
        EXPECT_EQ(BlowsOn(front, boss), 6 * rages);
    }
}

TEST_F(BossTest, BigHornWaitsRunsAndOpensWithOnePushOnEverything) {
    const auto front = Block(1);
    const auto second = Block(1);
    const auto boss = SpawnBoss(BigHorn);
    const Vec3 start = boss->GetTransform()->Position();
    // Still on its spot after 1.4 game seconds, and running one unit above its base speed by 1.7.
    Wait(1.4 / Time::Scale());
    EXPECT_EQ(boss->GetTransform()->Position(), start);
    Wait(0.3 / Time::Scale());
    EXPECT_FLOAT_EQ(boss->Mover()->Speed(), boss->Mover()->BaseSpeed() + 1);
    // The front blocker has taken the opening push and two ordinary blows, the second one just the
    // push. Running has ended by then.
    ASSERT_TRUE(WaitUntil([&] { return BlowsOn(front, boss) >= 3; }));
    EXPECT_EQ(BlowsOn(second, boss), 1);
    EXPECT_EQ(boss->Mover()->Speed(), boss->Mover()->BaseSpeed());
}

TEST_F(BossTest, FreyasThirdAttackCallsARainOfHalfBlows) {
    const auto front = Block(1);
    const auto second = Block(1);
    const auto boss = SpawnBoss(Freya);
    const auto rain = boss->GetComponentInChildren<FreyaRainAbility>();
    // The rain starts with the third blow on the front blocker; by the time it stops, the second
    // has lost the worth of two blows.
    ASSERT_TRUE(WaitUntil([&] { return rain->IsFalling(); }));
    EXPECT_EQ(BlowsOn(front, boss), 3);
    ASSERT_TRUE(WaitUntil([&] { return !rain->IsFalling(); }));
    EXPECT_EQ(BlowsOn(second, boss), 2);
}

TEST_F(BossTest, TheRiftWalkerDestroysTowersOnceAndWalksOn) {
    const Vec3 road = PointOnPath(1);
    // Two towers stand directly beside the road point and one diagonally; a single one may be left
    // when the boss reaches the hall.
    for (const Vec3& beside : {Vec3(0, 0, 1), Vec3(0, 0, -1), Vec3(1, 0, 1)})
        driver.PlaceTower(TurretType::Cannon, road + beside);
    const auto boss = SpawnBoss(RiftWalker);
    // Keeps the cannons from deciding the outcome by shooting the boss.
    boss->HurtBox()->SetDisableHurtBox(true);
    EXPECT_TRUE(WaitForHallDamage());
    EXPECT_EQ(TurretManager::Instance()->Turrets().size(), 1u);
}

TEST_F(BossTest, StarBreakersAxeIsAwayForTheLatterPartOfAnAttack) {
    Block(1);
    const auto axe = SpawnBoss(StarBreaker)->Owner()->FindDescendant("axe");
    // The order matters: the axe has to disappear first and then come back.
    EXPECT_TRUE(WaitUntil([&] { return !axe->IsActive(); }));
    EXPECT_TRUE(WaitUntil([&] { return axe->IsActive(); }));
}

} // namespace
} // namespace battle
