/*
 * Puts composable towers through a live battle and compares the damage they deal with exact lists.
 * A tower is assembled from markup that names a target provider, a fire controller and an effect;
 * the provider picks units, the controller decides when to shoot, and the effect deals or launches
 * the damage. The tests place dummies, advance the battle clock and read the hits recorded by the
 * fixture, so the waits and the reload times have to be changed together. Only the range
 * arithmetic is tested on a bare context, without a battle.
 */
#include "FiringRange.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/movement/IgniteStatus.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/composable/WeaponController.h"
#include "battle/turrets/shots/TeslaProjectile.h"
#include "engine/render/world/LineRenderer.h"

namespace battle {
namespace {

using testing::ElementsAre;
using testing::FloatEq;
using testing::IsEmpty;
using testing::SizeIs;

StatList Stats(std::initializer_list<std::pair<StatTypes, float>> values) {
    StatList stats;
    for (const auto& [type, value] : values)
        stats.push_back({.statType = type, .statValue = value});
    return stats;
}

class ComposableWeapon : public FiringRange {
protected:
    /// A placed tower of that kind with these modules, which deals 10 a second within 2.5.
    Ref<BaseTurret> Tower(TurretType type, const std::string& modules, Vec3 position, StatList stats = {}) {
        // The modules land in the same object as the controller, with a child called point as the
        // muzzle that effects can refer to. NoAimController stands in for an aiming module, so the
        // tower keeps the rotation it is given.
        const Ref<BaseTurret> tower = Build(fmt::format(R"(
            <Use template="towers/_Tower" kind="{0}">
              <StandardTurret style="tower" turretType="{0}" weapon="#tower"/>
              <Set target="detector"><PlacementChecker style="towerDetector"/></Set>
              <WeaponController style="modules"/>
              <NoAimController/>
              <Object id="point" position="0 .3 0"/>
              {1}
            </Use>)",
                                                        type, modules))
                                          ->GetComponent<BaseTurret>();
        tower->GetTransform()->SetPosition(position);
        tower->Init();
        tower->SetIsPlaced(true);
        // The defaults go in behind the caller's own stats. A type may therefore occur twice, and
        // tests that pass their own AttackRate or AttackRange rely on the earlier entry being the
        // one that counts.
        for (const StatData& stat :
             Stats({{StatTypes::Damage, 10}, {StatTypes::AttackRate, 1}, {StatTypes::AttackRange, 2}}))
            stats.push_back(stat);
        tower->SetTurretData(stats);
        return tower;
    }

    // Asks a provider directly for its primary target, without waiting for a shot. The fire
    // controller and effect only complete the weapon.
    Ref<IKillable> ChoiceOf(const std::string& provider, Vec3 position, float range = 2) {
        const Ref<BaseTurret> tower =
            Tower(TurretType::Vulcan,
                  "<" + provider + R"( targetLayer="Enemy"/><CooldownFireController/><VulcanDirectDamageEffect/>)",
                  position, Stats({{StatTypes::AttackRange, range}}));
        // Switched off before any time passes, so the towers left behind by earlier calls never
        // shoot at the dummies that later calls choose from.
        tower->SetActive(false);
        return tower->GetComponent<BaseTargetProvider>()
            ->GetTargets(tower->GetComponent<WeaponController>()->Context())
            .Primary;
    }

    const std::string closest = R"(<ClosestTargetProvider targetLayer="Enemy"/><CooldownFireController/>)";
    const std::string everyone = R"(<AllInRangeTargetProvider targetLayer="Enemy"/><CooldownFireController/>)";
};

TEST(WeaponContextTest, TheRangeModifierCountsOnceAndNegativeMultipliersGiveNoRange) {
    WeaponContext context;
    const StatList plain = Stats({{StatTypes::AttackRange, 2}, {StatTypes::MinAttackRnage, 1}});
    // The modifier is added to the maximum before multiplying: (2 + 0.5) * 2 = 5. The minimum
    // takes only its own multiplier: 1 * 3 = 3.
    context.ApplyStats(plain, ProjectileType::None, 0.5f, 3, 2);
    EXPECT_EQ(context.MinAttackRange, 3);
    EXPECT_EQ(context.MaxAttackRange, 5);
    // MaxAttackRange alone is enough to give a range, and it gets the modifier too: 4 + 0.5 = 4.5.
    context.ApplyStats(Stats({{StatTypes::MaxAttackRange, 4}}), ProjectileType::None, 0.5f, 1, 1);
    EXPECT_EQ(context.MaxAttackRange, 4.5f);
    // The products would be -1 and -2.5; both ends stop at zero instead of going negative.
    context.ApplyStats(plain, ProjectileType::None, 0.5f, -1, -1);
    EXPECT_EQ(context.MinAttackRange, 0);
    EXPECT_EQ(context.MaxAttackRange, 0);
}

TEST_F(ComposableWeapon, FiresAtItsRateOnlyWhilePlacedAndABoostCountsAtOnce) {
    const auto enemy = Dummy(field + kRight);
    const auto tower = Tower(TurretType::Vulcan, closest + "<VulcanDirectDamageEffect/>", field);
    // Tower() has already placed it, but no time has passed since, so no shot can have been fired
    // yet.
    tower->SetIsPlaced(false);
    Wait(2);
    EXPECT_THAT(HitsOn(enemy), IsEmpty());

    tower->SetIsPlaced(true);
    Wait(1.5);
    // Shots fall at about 0, 1, 2 and 3 seconds after placing. The boost of 50 percent runs from
    // 1.5 to 2.5, so it covers only the third: 10 * 1.5 = 15.
    tower->Weapon()->BoostDamage(50, 1);
    Wait(2);
    EXPECT_THAT(HitsOn(enemy), ElementsAre(10, 10, 15, 10));
    EXPECT_EQ(hits.back().Source.TurretType, TurretType::Vulcan);
}

TEST_F(ComposableWeapon, AKeptTargetLapsesWhenItsUnitIsPutAway) {
    const auto enemy = Dummy(field + kRight);
    const auto weapon =
        Tower(TurretType::Vulcan, closest + "<VulcanDirectDamageEffect/>", field)->GetComponent<WeaponController>();
    // A single step is enough for the first shot, which is the one hit counted at the end.
    Step();
    EXPECT_TRUE(weapon->IsEffectActive());
    // The unit is neither killed nor moved, only deactivated, as happens when it returns to a
    // pool. The weapon has to notice that by itself, or it would go on hitting a unit that is out
    // of play.
    enemy->SetActive(false);
    Wait(2);
    EXPECT_FALSE(weapon->IsEffectActive());
    EXPECT_THAT(HitsOn(enemy), SizeIs(1));
}

TEST_F(ComposableWeapon, EachRuleChoosesItsOwnTarget) {
    const auto nearest = Dummy(field + kRight * 0.5f);
    const auto second = Dummy(field + kRight);
    // Towers reach 2 + 0.5 = 2.5, so this one at 2 is the strongest in reach. The dummy at 3 has
    // more health still and must be ignored.
    const auto sturdiest = Dummy(field + kRight * 2.0f, EnemyType::Infantry, kSturdy * 2);
    Dummy(field + kRight * 3.0f, EnemyType::Infantry, kSturdy * 3);

    EXPECT_EQ(ChoiceOf("HighestMaxHpTargetProvider", field), sturdiest);
    EXPECT_EQ(ChoiceOf("BossPriorityTargetProvider", field), second);
    EXPECT_EQ(ChoiceOf("ClosestUnslowedTargetProvider", field), nearest);
    nearest->Mover()->SlowDown(50, 10);
    EXPECT_EQ(ChoiceOf("ClosestUnslowedTargetProvider", field), second);
    // The reach is now 0.25 + 0.5 = 0.75, which leaves only the slowed unit at 0.5. With nobody
    // unslowed to choose, the provider falls back to it rather than returning nothing.
    EXPECT_EQ(ChoiceOf("ClosestUnslowedTargetProvider", field, 0.25f), nearest);

    const auto boss = driver.SpawnBoss(static_cast<BossType>(1));
    Wait(2);
    // Just inside the reach of 2.5 and farther off than the other candidates, so distance cannot
    // explain the choice. The boss has not been stopped as dummies are, hence the question follows
    // the move without a wait.
    boss->GetTransform()->SetPosition(field - kRight * 2.4f);
    EXPECT_EQ(ChoiceOf("BossPriorityTargetProvider", field), boss);
}

TEST_F(ComposableWeapon, TheRoadOrderComesBeforeTheDistance) {
    const auto ahead = Dummy(driver.RoadPoint(1));
    const Vec3 entrance = PathManager::Instance()->GetPortalRoadGridPosition(0);
    const auto behind = Dummy(entrance);
    // The tower stands on the entrance, right where the second dummy is, yet the unit farther
    // along the road wins. The range of 20 takes in both.
    EXPECT_EQ(ChoiceOf("ClosestTargetProvider", entrance, 20), ahead);
    EXPECT_EQ(ChoiceOf("FarthestToMainHallTargetProvider", entrance, 20), behind);
}

TEST_F(ComposableWeapon, AFuseBurnsBeforeTheBlastAndIsADudWhenNobodyIsLeft) {
    const auto enemy = Dummy(field);
    // Cooldown is the burning time of the fuse and AttackRate the reload after it, so a full cycle
    // lasts 1 + 2 = 3 seconds.
    Tower(TurretType::Mines,
          R"(<AllInTriggerAreaTargetProvider targetLayer="Enemy"/><FuseFireController/><MineAreaEffect/>)", field,
          Stats({{StatTypes::Cooldown, 1}, {StatTypes::AttackRate, 2}}));
    Wait(0.9);
    EXPECT_THAT(HitsOn(enemy), IsEmpty());
    Wait(0.2);
    EXPECT_THAT(HitsOn(enemy), SizeIs(1));

    // This brings the clock to about 3.5, halfway through the second fuse, which was lit at 3. The
    // enemy leaves before the blast at 4 and comes back at 4.5.
    Wait(2.4);
    enemy->GetTransform()->SetPosition(field + kRight * 5.0f);
    Wait(1);
    enemy->GetTransform()->SetPosition(field);
    // A dud costs a full reload as well: the next fuse is lit at 6 and goes off at 7. At 6.8 there
    // is still one hit, at 7.3 there are two. Without that reload, a fuse lit on the return at 4.5
    // would have gone off at 5.5.
    Wait(2.3);
    EXPECT_THAT(HitsOn(enemy), SizeIs(1));
    Wait(0.5);
    EXPECT_THAT(HitsOn(enemy), SizeIs(2));
}

TEST_F(ComposableWeapon, ATeslaHurtsEveryoneButDrawsOnlySoManyBeams) {
    const std::vector enemies{Dummy(field + kRight), Dummy(field - kRight), Dummy(field + kForward)};
    Tower(TurretType::Tesla, everyone + R"(
        <TeslaAreaEffect beamOrigin="#point" maxConcurrentBeams="2"/>
        <TeslaLevelPresentation levelColors="#ff0000 #00ff00" beamOriginPositions="0 1 0"/>)",
          field);
    Wait(1.5);
    for (const auto& enemy : enemies)
        EXPECT_THAT(HitsOn(enemy), ElementsAre(10, 10));
    // Three units were hit but only two beams drawn; the limit applies to the picture and not to
    // the damage.
    ASSERT_THAT(Flying<TeslaProjectile>(), SizeIs(2));
    EXPECT_EQ(Flying<TeslaProjectile>()[0]->GetComponent<LineRenderer>()->color, Color(1, 0, 0, 1));

    // One of the two beams belonged to this enemy and ends within two steps. The free place is
    // filled only by the next attack, so the count returns to two after another second.
    enemies[0]->GetTransform()->SetPosition(field + kRight * 5.0f);
    Step(2);
    EXPECT_THAT(Flying<TeslaProjectile>(), SizeIs(1));
    Wait(1);
    EXPECT_THAT(Flying<TeslaProjectile>(), SizeIs(2));
}

TEST_F(ComposableWeapon, ALaserRampsUpWhileItHoldsOneTarget) {
    const auto enemy = Dummy(field + kRight);
    Tower(TurretType::Laser, closest + R"(
        <LockOnBeamEffect firePoints="#point" beamProjectile="#beam"/><Use id="beam" template="projectiles/Tesla"/>)",
          field, Stats({{StatTypes::AttackRate, 1.5f}, {StatTypes::CritChance, 100}}));
    // With a reload of 1.5 the shots come at about 0, 1.5, 3, 4.5 and 6. The damage climbs with
    // the time on one target and stays level from the fourth hit on.
    Wait(6.5);
    // One step out of reach is enough to break the lock, so the sixth hit starts again at 10.
    enemy->GetTransform()->SetPosition(field + kRight * 5.0f);
    Step();
    enemy->GetTransform()->SetPosition(field + kRight);
    Wait(1.5);
    EXPECT_THAT(HitsOn(enemy), ElementsAre(10, 10, 35, FloatEq(56), FloatEq(56), 10));
}

TEST_F(ComposableWeapon, AFlameBurnsItsConeWhoeverTheTargetIs) {
    const auto behind = Dummy(field - kForward * 2.0f);
    const auto close = Dummy(field + kForward * 0.5f);
    // The unit behind, at distance 2, lies between the minimum of 1 and the maximum of 2.5, while
    // the one in front at 0.5 is too close to be chosen. The flame still goes where the tower
    // faces, so it burns the unit that is not the target.
    Tower(TurretType::FlameThrower, closest + R"(<ConeIgniteEffect targetLayer="Enemy"/>)", field,
          Stats({{StatTypes::MinAttackRnage, 1}, {StatTypes::IgniteDamage, 3}, {StatTypes::IgniteDuration, 2}}));
    Step();
    EXPECT_THAT(HitsOn(behind), IsEmpty());
    EXPECT_THAT(HitsOn(close), ElementsAre(10));
    EXPECT_TRUE(close->GetComponent<IgniteStatus>()->IsBurning());
}

TEST_F(ComposableWeapon, SpikesSlowTheSurvivorsAndFireworksHitEveryone) {
    const auto weak = Dummy(field, EnemyType::Infantry, 1);
    const auto strong = Dummy(field);
    Tower(TurretType::Spike, everyone + "<SpikeAreaEffect/>", field, Stats({{StatTypes::SlowEffect, 30}}));
    // The hit of 10 kills the unit with 1 health before the slow is applied, so only the survivor
    // is slowed.
    Step();
    EXPECT_TRUE(weak->IsDead());
    EXPECT_FALSE(weak->IsSlowed());
    EXPECT_TRUE(strong->IsSlowed());

    const auto tower = Tower(TurretType::FireWorks, everyone + R"(
        <FireworksAreaEffect visualTarget="#sky"><projectileGroups><item projectiles="#rocket"/></projectileGroups></FireworksAreaEffect>
        <Object id="sky" position="0 2 0"/><Use id="rocket" template="projectiles/Firework"/>)",
                             field, Stats({{StatTypes::AttackRate, 3}}));
    // The rocket is a part of the tower and not a pooled shot. It flies towards the sky point at
    // height 2 and must be back at its origin and full size for the next salvo, which a reload of
    // 3 keeps out of this test.
    const Ref<Transform> rocket = tower->Owner()->FindDescendant("rocket")->GetTransform();
    Wait(0.4);
    // One hit comes from the spikes, which are still there, and one from the fireworks.
    EXPECT_THAT(HitsOn(strong), ElementsAre(10, 10));
    EXPECT_GT(rocket->LocalPosition().y, 1);
    Wait(1);
    EXPECT_EQ(rocket->LocalPosition(), Vec3(0));
    EXPECT_EQ(rocket->LocalScale(), Vec3(1));
}

TEST_F(ComposableWeapon, LaunchedShotsCarryTheRolledDamage) {
    const struct {
        TurretType tower;
        std::string effect;
        EnemyType enemy;
        // Each shot carries the doubled damage, but not every kind reports it as a critical hit.
        bool showsCrit;
    } cases[] = {
        {TurretType::Cannon, R"(<CannonProjectileEffect firePoints="#point" recoilParts="#point"/>)",
         EnemyType::Infantry, true},
        {TurretType::Mortar, R"(<MortarProjectileEffect firePoints="#point"/>)", EnemyType::Infantry, true},
        {TurretType::FrostGun, R"(<SlowProjectileEffect firePoints="#point"/>)", EnemyType::Infantry, false},
        {TurretType::SkyGuard,
         R"(<SkyGuardProjectileEffect><firePointGroups><item firePoints="#point #point #point"/></firePointGroups>
            </SkyGuardProjectileEffect>)",
         EnemyType::AirStriker, false},
    };
    Vec3 spot = field;
    for (const auto& one : cases) {
        SCOPED_TRACE(EnumName(one.tower));
        // Ten apart, so that no tower reaches the dummy of an earlier case.
        spot += kRight * 10.0f;
        const auto enemy = Dummy(spot + kForward * 2.0f, one.enemy);
        const auto tower = Tower(one.tower, closest + one.effect, spot,
                                 Stats({{StatTypes::CritChance, 100}, {StatTypes::AttackRate, 2}}));
        // Shorter than the reload of 2, so exactly one shot lands: 10 doubled by a certain
        // critical hit is 20. The three fire points of the SkyGuard do not multiply that.
        Wait(1.5);
        tower->SetActive(false);
        ASSERT_THAT(HitsOn(enemy), ElementsAre(20));
        EXPECT_EQ(hits.back().IsCrit, one.showsCrit);
        EXPECT_EQ(enemy->IsSlowed(), one.tower == TurretType::FrostGun);
    }
}

TEST_F(ComposableWeapon, RoadWeaponsShootDownTheRunThatTheyFace) {
    const Vec3 road = PathManager::Instance()->GetPortalRoadGridPosition(0);
    const Vec3 along = PathManager::Instance()->GetEntranceRotation(0) * kForward;
    const auto walker = Dummy(road);
    const auto flier = Dummy(road, EnemyType::AirStriker);
    const auto fromTowers = [&](Ref<IKillable> target) {
        // Here on the road, damage without a valid source tower can be recorded too. It is erased
        // from the shared record for good, not just skipped.
        std::erase_if(hits, [](const DamageResolvedEvent& hit) { return !hit.Source.IsValid(); });
        return HitsOn(target);
    };
    // AttackRate is a reload in seconds. Taking the current battle time makes it long, and the
    // expected counts depend on neither tower throwing again.
    const StatList once = Stats({{StatTypes::AttackRate, static_cast<float>(Time::Now())}, {StatTypes::Stun, 3}});
    Tower(TurretType::Bowling, R"(
        <ConnectedRoadDirectionTargetProvider targetLayer="Enemy" roadLayer="Road" detectionHeight=".05"/>
        <PathAvailableFireController/><BowlingPathProjectileEffect pathProvider="#self" doorParts="#point"/>)",
          road - along, once);
    const auto thrower = Tower(TurretType::Boomerang, R"(
        <ProjectilePathTargetProvider targetLayer="Enemy"/>
        <PathAvailableFireController/><BoomerangPathProjectileEffect pathProvider="#self"/>)",
                               road - along, once);
    // The thrower shoots where it faces, so it is turned down the road; the bowling tower gets no
    // such turn.
    thrower->GetTransform()->SetRotation(LookRotation(along));
    Wait(1);
    EXPECT_TRUE(walker->IsStunned());
    Wait(1.5);
    EXPECT_THAT(fromTowers(walker), ElementsAre(10));
    EXPECT_THAT(fromTowers(flier), ElementsAre(10, 10));
}

} // namespace
} // namespace battle
