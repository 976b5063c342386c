/*
 * Fires single projectiles without a tower and checks where they end, whom they hurt and that they
 * leave the field. Pooled shots are spawned by type, given a data record and then set going; the
 * axe comes from its prefab instead and keeps flying back to its start point. Targets are enemy
 * dummies or soldiers with so much health that they outlive every hit, and the damage of 7 marks
 * the hits that belong to these shots.
 */
#include "FiringRange.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/shots/rolling/AxeProjectile.h"
#include "battle/turrets/troops/BaseTroop.h"

namespace battle {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Projectile : public FiringRange {
protected:
    // The record must be set before Action, because a pooled shot has nothing else to tell it its
    // start, target and damage.
    static Ref<BaseProjectile> Fire(ProjectileType type, const BaseProjectileData& record) {
        const Ref<BaseProjectile> shot = SpawnManager::Instance()->SpawnProjectile(type);
        shot->Init(record);
        shot->Action();
        return shot;
    }

    template <class Record>
    Record Aimed(Ref<Component> target) const {
        Record record;
        record.startPosition = field + kUp;
        record.target = target->GetTransform();
        // Braces let the same line fill records whose damage is a plain number and records where
        // it is a structure.
        record.damage = {7};
        return record;
    }

    Ref<BaseTroop> Soldier(Vec3 position) {
        const Ref<BaseTroop> troop = Prefab("troops/Soldier").Instantiate<BaseTroop>(position, kNoRotation);
        troop->Init(0, 0, kSturdy, 1, 0);
        return troop;
    }
};

TEST_F(Projectile, ABallFinishesWhereItsTargetWasAndSparesThatUnitsNextLife) {
    const Vec3 lastSeen = field + kRight * 4.0f;
    const auto enemy = Dummy(lastSeen);
    auto record = Aimed<CannonProjectileData>(enemy);
    record.damageRange = 0.1f;
    const auto ball = Fire(ProjectileType::Cannon, record);
    Step(3);
    // Off and on again within one moment is what a unit goes through when its pool hands it out
    // anew. The ball in flight must not follow it to the new place.
    enemy->SetActive(false);
    enemy->SetActive(true);
    enemy->GetTransform()->SetPosition(field - kRight * 2.0f);

    Vec3 end{0};
    // Notes the position on each check while the ball is active; the comma makes that branch
    // false, so the wait goes on. What remains is the last place before the ball was put away.
    ASSERT_TRUE(WaitUntil([&] { return !ball->IsActive() || (end = ball->GetTransform()->Position(), false); }, 1));
    EXPECT_LT(Distance(end, lastSeen), 0.4f);
    EXPECT_THAT(HitsOn(enemy), IsEmpty());
}

TEST_F(Projectile, EnemyShotsHurtOnceAndGoBackToTheirPools) {
    const auto troop = Soldier(field + kRight * 2.0f);
    const auto beside = Soldier(field + kRight * 3.0f);
    auto bullet = Aimed<EnemyBulletData>(troop);
    // Too small to reach the second soldier one step farther. Of the four shots just one may
    // splash onto him.
    bullet.range = 0.1f;
    Fire(ProjectileType::EnemyBullet, bullet);
    Fire(ProjectileType::Ranger, Aimed<RangerProjectileData>(troop));
    Fire(ProjectileType::LaserDroneTesla, Aimed<LaserDroneProjectileData>(troop));
    Fire(ProjectileType::HeavyBomber, Aimed<HeavyBomberProjectileData>(troop));
    Wait(2.5);
    EXPECT_THAT(HitsOn(troop), ElementsAre(7, 7, 7, 7));
    EXPECT_THAT(HitsOn(beside), ElementsAre(7));
    EXPECT_THAT(Flying<BaseProjectile>(), IsEmpty());
}

TEST_F(Projectile, EveryPooledShotEndsQuietlyOnAForeignRecord) {
    for (const ProjectileType type :
         {ProjectileType::Cannon, ProjectileType::Skyground, ProjectileType::Tesla, ProjectileType::EnemyBullet,
          ProjectileType::FrostGun, ProjectileType::Bowling, ProjectileType::Ranger, ProjectileType::HeavyBomber,
          ProjectileType::LaserDroneTesla, ProjectileType::WindBlower, ProjectileType::Boomerang,
          ProjectileType::MainHall, ProjectileType::MainHallSideCannon}) {
        // The axe's record fits none of these types. Each shot has to recognise that at the start
        // and retire by itself, instead of reading fields that are not there.
        const auto shot = Fire(type, AxeProjectileData());
        shot->GetTransform()->SetPosition(field);
        EXPECT_TRUE(WaitUntil([&] { return !shot->IsActive(); })) << EnumName(type);
    }
    EXPECT_THAT(warnings, testing::Contains("LaserProjectile: Target is null."));
}

TEST_F(Projectile, AGustPushesOnlyThoseWhoWalkAlongIt) {
    const Vec3 road = PathManager::Instance()->GetPortalRoadGridPosition(0);
    const Vec3 along = PathManager::Instance()->GetEntranceRotation(0) * kForward;
    const auto enemy = Dummy(road);
    const auto pushes = [&](Vec3 direction) {
        WindBlowerProjectileData gust;
        // The gust starts 0.6 before the enemy and aims 10 beyond it, so it sweeps over the unit
        // in either direction and only the angle differs.
        gust.startPosition = road - direction * 0.6f;
        gust.targetPosition = road + direction * 10.0f;
        gust.duration = 0.5f;
        gust.pushForce = 0.3f;
        gust.damage = 7;
        Fire(ProjectileType::WindBlower, gust);
        return WaitUntil([&] { return enemy->MovingType() == MovingType::Knocked; }, 1);
    };
    // The sideways gust goes first, while the enemy has not been knocked yet; afterwards a
    // lingering push could be mistaken for a new one.
    EXPECT_FALSE(pushes(AngleAxis(90, kUp) * along));
    EXPECT_TRUE(pushes(-along));
    // The record carries a damage of 7, yet a gust only pushes.
    EXPECT_THAT(HitsOn(enemy), testing::Not(testing::Contains(7)));
}

TEST_F(Projectile, AnAxeHitsOnceAThrowAndComesBack) {
    const auto troop = Soldier(field + kRight * 2.0f);
    const auto axe = Prefab("projectiles/AxeProjectile").Instantiate<AxeProjectile>();
    AxeProjectileData record;
    record.startPoint = Build(R"(<Object position="0 0 40"/>)")->GetTransform();
    record.time = 3;
    record.damage = 7;
    record.range = 1;
    axe->Init(record);
    axe->SetTarget(troop->GetTransform());
    // A throw takes 3 seconds out and back. The axe stays within its range of the soldier for more
    // than one frame, but may hurt him once; afterwards it rests exactly on its start point.
    Wait(3.2);
    EXPECT_THAT(HitsOn(troop), ElementsAre(7));
    EXPECT_EQ(axe->GetTransform()->Position(), field);
}

} // namespace
} // namespace battle
