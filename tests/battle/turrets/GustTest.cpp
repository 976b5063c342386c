/*
 * Checks that a wind blower slows enemies down noticeably without ever closing the road. The tests
 * time a very slow walker past a corner, with no tower, with the strongest one and with two on the
 * same spot, and wait a limited time for it to arrive. Others check that upgrades shorten the
 * reload, that a walker blown off a bend finds its way, and that on late boards a blower placed by
 * the driver reaches somebody at all.
 */
#include "TowerFixture.h"

#include "battle/ground/BoardGeometry.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/CurrentSave.h"

namespace battle {
namespace {

using namespace support::TowerField;
using support::BattleDriver;

class Gust : public TowerFixture {
protected:
    /// The seconds in which the slowest walker passes the straight run and its corner, or none if it is held.
    std::optional<double> SecondsToPass(float slowPercent) {
        // Long enough to tell a delayed walker from one that is held. The slow below lasts 800
        // seconds, so it cannot run out while the walker is still being timed.
        constexpr double kPatience = 400;
        const Ref<BaseEnemy> walker = Dummy(EnemyType::Hammerlord, kCorner + 2);
        walker->Mover()->SetSpeed(0.26f);
        if (slowPercent > 0) walker->Mover()->SlowDown(slowPercent, 2 * kPatience);
        const Vec3 goal = BattleDriver::RoadPoint(kCorner - 1);
        // Taken after the walker is set up, so spawning does not count as walking time.
        const double start = Time::Now();
        if (!WaitUntil([&] { return DistanceXZ(walker->GetTransform()->Position(), goal) < 0.3f; }, kPatience))
            return std::nullopt;
        // Removed so that the next run on the same board has the road to itself.
        walker->InstantDieForReal();
        return Time::Now() - start;
    }

    void BuildBestBlower() {
        CurrentDeck().PlayerTurrets->AddCardToDeck({TurretType::WindBlower, RarityType::Galactic, ClassType::Utility});
        // Relies on the new card being appended last. The level has to be raised before the tower
        // is placed from it.
        CurrentDeck().PlayerTurrets->Items().back()->level = 99;
        driver.PlaceTower(TurretType::WindBlower, LookOut());
        for (int upgrade = 0; upgrade < PlacedTurretData::MaxUpgradeLevel; ++upgrade)
            TurretManager::Instance()->UpgradeTurrets(TurretType::WindBlower);
    }
};

TEST_F(Gust, DelaysAWalkerButNeverHoldsItForGood) {
    const double free = SecondsToPass(0).value();
    BuildBestBlower();
    // Both bounds matter: more than three times the free time shows that the gusts work, and
    // having a value at all shows that the walker got through within 400 seconds.
    EXPECT_THAT(SecondsToPass(0), testing::Optional(testing::Gt(3 * free)));
    EXPECT_TRUE(SecondsToPass(50)) << "slowed";

    // No player can put two on one tile, so this is worse than any pair.
    const Ref<BaseTurret> first = TurretManager::Instance()->Turrets().front();
    // Placed on a neighbouring spot first and then moved by its transform, which gets round the
    // placement rules. The first tower is found at the front of the list because it is the only
    // one so far.
    const Ref<BaseTurret> second = driver.PlaceTower(TurretType::WindBlower, LookOut() - Along());
    second->GetTransform()->SetPosition(first->Position());
    second->GetTransform()->SetRotation(first->GetTransform()->Rotation());
    EXPECT_TRUE(SecondsToPass(50)) << "slowed, between the gusts of two";
}

TEST_F(Gust, EveryUpgradeOfANewBlowerHelps) {
    CurrentDeck().PlayerTurrets->AddCardToDeck({TurretType::WindBlower, RarityType::Common, ClassType::Utility});
    const Ref<BaseTurret> blower = driver.PlaceTower(TurretType::WindBlower, LookOut());
    for (int upgrade = 0; upgrade < PlacedTurretData::MaxUpgradeLevel; ++upgrade) {
        // AttackRate is the time between gusts, so an improvement is a smaller number. It is read
        // again before each upgrade, which makes every single step count and not just the total.
        const float reload = blower->StatValueOf(StatTypes::AttackRate);
        TurretManager::Instance()->UpgradeTurrets(TurretType::WindBlower);
        EXPECT_LT(blower->StatValueOf(StatTypes::AttackRate), reload) << "its card's level hardly lets it push harder";
    }
}

TEST_F(Gust, AWalkerBlownOffABendOntoAnEarlierStretchStillGetsThrough) {
    BuildBestBlower();
    const Ref<BaseEnemy> walker = Dummy(EnemyType::Hammerlord, kCorner + 2);
    const Vec3 corner = BattleDriver::RoadPoint(kCorner), aside = BattleDriver::RoadPoint(kCorner - 1) - corner;
    // A staircase: the last step is a single cell, and behind it the road has passed before.
    const Vec3 step = corner + Along();
    // With the corner at (0,0), along as (0,1) and aside as (1,0), the path runs (1,3), (1,2),
    // (1,1.5), (1,1), (0.5,1), (0,1), (0,0.5), (0,0), (-1,0), (-2,0). A push back from the last
    // stretch towards (1,0) ends beside the earlier piece at (1,1).
    walker->Mover()->SetPaths({step + aside + 2.0f * Along(), step + aside + Along(), step + aside + 0.5f * Along(),
                               step + aside, step + 0.5f * aside, step, corner + 0.5f * Along(), corner, corner - aside,
                               corner - 2.0f * aside},
                              Vec3(0), 0);
    walker->Mover()->SetSpeed(0.26f);
    // Without this the test could pass on a walker that no gust ever touched.
    EXPECT_TRUE(WaitUntil([&] { return walker->MovingType() == MovingType::Knocked; }, 30));
    EXPECT_TRUE(WaitUntil([&] { return DistanceXZ(walker->GetTransform()->Position(), corner - aside) < 0.3f; }, 400));
}

/// Late boards, on which the road seldom runs straight at a tower.
class OfferedBlower : public support::BattleTest, public testing::WithParamInterface<int> {};

// Starts its own battle on the given chapter and leaves the choice of the spot to the driver. One
// walker per road is sent at its normal speed, and one knock back on any road within a minute is
// enough.
TEST_P(OfferedBlower, BlowsSomebodyBack) {
    driver.Start({.chapter = GetParam()});
    driver.PlaceTower(TurretType::WindBlower);
    const int paths = PathManager::Instance()->PathCount();
    std::vector<Ref<BaseEnemy>> walkers;
    for (int path = 1; path <= paths; ++path)
        walkers.push_back(BattleDriver::SpawnEnemy(EnemyType::Infantry, 1, path));
    const auto isBlownBack = [](const Ref<BaseEnemy>& walker) {
        // A walker may be gone before the minute is over, so the reference is tested first.
        return walker && walker->MovingType() == MovingType::Knocked;
    };
    EXPECT_TRUE(WaitUntil([&] { return std::ranges::any_of(walkers, isBlownBack); }, 60));
}

INSTANTIATE_TEST_SUITE_P(Chapters, OfferedBlower, testing::Values(18, 20, 23));

} // namespace
} // namespace battle
