/*
 * Checks single parts of towers and small items: a weapon's trigger and target, the aim lock, the
 * beams of a tier, range presenters, stat raises, and the behaviour of handles, hints and tiles.
 * Where a tower test needs special parts, it calls Refit before it places the kind, so that the
 * placed tower consists of the listed components, and then reads the fixture's hits or the state
 * of the parts. The item tests need no tower and work on objects built directly from markup.
 */
#include "TowerFixture.h"
#include "battle/roads/RoadMisalignmentHint.h"
#include "battle/turrets/items/ExtraRange.h"
#include "battle/turrets/items/TileColorController.h"
#include "battle/turrets/shots/TeslaProjectile.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/turrets/weapons/WeaponRules.h"
#include "battle/turrets/weapons/guns/RangerWeapon.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/world/LineRenderer.h"

namespace battle {
namespace {

using namespace support::TowerField;
using enum TurretType;

using TowerPartsTest = TowerFixture;
using SmallItemPartsTest = support::EngineTest;

// Level 0 adds ln 1 = 0 to the 0.4, and level 1 adds ln 2 = 0.6931, which gives 1.0931.
TEST(WeaponRulesTest, AGustGrowsWithTheLogarithmOfItsCardsLevel) {
    EXPECT_FLOAT_EQ(GustForce(10, 0), 0.4f);
    EXPECT_NEAR(GustForce(10, 1), 1.0931f, 0.0001f);
}

TEST_F(TowerPartsTest, ARangerShootsOnlyWhenAskedAndAtWhomItIsGiven) {
    Refit(Cannon,
          R"(<StandardTurret style="tower" turretType="Cannon" weapon="#tower"/><RangerWeapon firePoint="#view"/>)");
    AppData::Instance()->GetTurretItemDataByType(Cannon)->projectileType = ProjectileType::Ranger;
    const Ref<RangerWeapon> ranger = driver.PlaceTower(Cannon, LookOut())->Weapon().As<RangerWeapon>();
    Dummy(EnemyType::Infantry, kCorner);
    const Ref<BaseEnemy> chosen = Dummy(EnemyType::Infantry, kCorner + 1);
    // Asked before it has a target: the request must not be kept for later, and the target alone
    // must not set off a shot.
    ranger->Action();
    ranger->SetTarget(chosen->GetTransform());
    Wait(2);
    EXPECT_TRUE(hits.empty());
    ranger->Action();
    Wait(2);
    ASSERT_EQ(hits.size(), 1u);
    EXPECT_EQ(hits[0].Target, chosen);
}

TEST_F(TowerPartsTest, AnAimLockHoldsTheShotUntilTheHeadHasTurned) {
    Refit(Vulcan, R"(<StandardTurret style="tower" turretType="Vulcan" weapon="#tower"/>
                     <WeaponController style="modules"/><ClosestTargetProvider targetLayer="Enemy"/>
                     <TransformAimController rotationParts="#head" rotationSpeed="1" requireAimLock="true"/>
                     <CooldownFireController/><VulcanDirectDamageEffect/><Object id="head"/>)");
    const Ref<Transform> head = driver.PlaceTower(Vulcan, LookOut())->Owner()->Find("head")->GetTransform();
    head->SetRotation(LookRotation(-Along()));
    Dummy(EnemyType::Infantry, kCorner);
    ASSERT_TRUE(WaitUntil([&] { return !hits.empty(); }, 5));
    const Vec3 toVictim = WithY(hits[0].Target->GetTransform()->Position() - head->Position(), 0);
    // The shot is let go once the head is within ten degrees of the victim, so at the first hit
    // about that much is left. Heights are flattened out above, as only the turn counts.
    EXPECT_NEAR(Angle(head->Forward(), toVictim), 10, 1);
}

TEST_F(TowerPartsTest, ATeslaWithTheComposableWeaponDrawsItsTiersLightning) {
    Refit(Tesla, R"(<TurretTesla style="tower" turretType="Tesla" weapon="#tower" levelColors="#ff0000 #00ff00"
                                 firePointPositions="0 .5 0; 0 .75 0"/>
                    <WeaponController style="modules"/><AllInRangeTargetProvider targetLayer="Enemy"/>
                    <NoAimController/><CooldownFireController/><TeslaAreaEffect beamOrigin="#source"/>
                    <Object id="source"/>)");
    driver.PlaceTower(Tesla, LookOut());
    // Two upgrades must lead to the second entries of both lists: green rather than red, and a
    // height of 0.75 rather than 0.5.
    TurretManager::Instance()->UpgradeTurrets(Tesla);
    TurretManager::Instance()->UpgradeTurrets(Tesla);
    Dummy(EnemyType::Infantry, kCorner);
    ASSERT_TRUE(WaitUntil([] { return !Scenes::FindAll<TeslaProjectile>().empty(); }, 3));
    const Ref<LineRenderer> line = Scenes::FindAll<TeslaProjectile>()[0]->GetComponent<LineRenderer>();
    EXPECT_EQ(line->color, Color(0, 1, 0, 1));
    EXPECT_FLOAT_EQ(line->GetPosition(0).y, 0.75f);
}

TEST_F(TowerPartsTest, PresentersShowTheInnerRingAndBreatheUntilTheyAreDisabled) {
    Refit(Mortar, R"(<StandardTurret style="tower" turretType="Mortar"/>
                     <Object id="presenters"><MinimumRangePresenter rangeDisplay="#range"/><PlacementIdleScaleFeedback/></Object>)");
    const Ref<BaseTurret> tower = driver.PlaceTower(Mortar, LookOut());
    const Ref<SceneObject> ring = tower->Owner()->FindDescendant("min");
    // Taken before the range is shown, so that the breathing can be measured against it and the
    // exact size be asked for at the end.
    const Vec3 rest = tower->View()->LocalScale();
    tower->ActiveRangeRadius(true, tower->Radius());
    Wait(1.6);
    EXPECT_TRUE(ring->IsActive());
    EXPECT_FLOAT_EQ(ring->GetTransform()->LocalScale().x, tower->StatValueOf(StatTypes::MinAttackRnage));
    EXPECT_GT(tower->View()->LocalScale().x, rest.x);

    // Switching off the object that holds both presenters must hide the ring and restore the size,
    // not leave it in mid-breath.
    tower->Owner()->Find("presenters")->SetActive(false);
    Wait(0.5);
    EXPECT_FALSE(ring->IsActive());
    EXPECT_EQ(tower->View()->LocalScale(), rest);
}

TEST_F(TowerPartsTest, ASingleRaiseCanBeTakenBackAndARangeRaiseBlocksAPieceAtOnce) {
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    const float damage = cannon->StatValueOf(StatTypes::Damage);
    const float range = cannon->StatValueOf(StatTypes::AttackRange);
    // Raises are percentages of the stat: 50 turns a damage of 20 into 30.
    cannon->ModifyStat(StatTypes::Damage, 50);
    EXPECT_FLOAT_EQ(cannon->Weapon()->Damage(), damage * 1.5f);
    cannon->ModifyRangeStat(50);
    const Ref<ExtraRange> piece = driver.Hold("ExtraRange", LookOut()).As<ExtraRange>();
    EXPECT_FALSE(piece->CanPlace());
    piece->RemoveTurret();
    Wait(1);
    // A reference turns false once its object is gone.
    EXPECT_FALSE(piece);

    // Only the damage raise is taken back; the range raise from above must stay.
    cannon->RemoveStat(StatTypes::Damage);
    EXPECT_FLOAT_EQ(cannon->Weapon()->Damage(), damage);
    EXPECT_FLOAT_EQ(cannon->StatValueOf(StatTypes::AttackRange), range * 1.5f);
}

TEST_F(SmallItemPartsTest, AHandleTrailsBehindItsItemAndComesBack) {
    const Ref<SceneObject> item = Build(R"(<Object><Use template="items/Handle"/></Object>)");
    const Ref<Transform> arrows = item->FindDescendant("Arrows")->GetTransform();
    for (int frame = 1; frame <= 120; ++frame) {
        // One unit to the right in each step: the arrows fall behind, but their lag settles at
        // 0.18.
        item->GetTransform()->SetPosition(kRight * static_cast<float>(frame));
        Step();
    }
    EXPECT_NEAR(arrows->LocalPosition().x, -0.18f, 0.001f);
    Wait(2);
    EXPECT_NEAR(arrows->LocalPosition().x, 0, 0.001f);
}

TEST_F(SmallItemPartsTest, AHintCrossesOutOnlyTheEndThatItIsGiven) {
    const Ref<SceneObject> road = Build(R"(<Object>
        <RoadMisalignmentHint frontEndpoint="#a" frontCrosses="#a" backEndpoint="#b" backCrosses="#b"/>
        <Object id="a"/><Object id="b"/></Object>)");
    const Ref<RoadMisalignmentHint> hint = road->GetComponent<RoadMisalignmentHint>();
    // Each endpoint is its own cross here, so the active flags of a and b tell directly which end
    // is crossed out.
    hint->Show(road->Find("b")->GetTransform());
    EXPECT_FALSE(road->Find("a")->IsActive());
    EXPECT_TRUE(road->Find("b")->IsActive());
    hint->SetEnabled(false);
    EXPECT_FALSE(road->Find("b")->IsActive());
}

TEST_F(SmallItemPartsTest, ATileSpawnsAtFullSizeAndTakesItsTint) {
    const Ref<SceneObject> tile = Build(R"(<Object scale="0"><ScaleOnSpawn/><TileColorController meshRenderer="#top"/>
        <Model id="top"><Box size="1 1 1"/></Model></Object>)");
    tile->GetComponent<TileColorController>()->UpdateColor({1, 0, 0, 1});
    // The markup starts the tile at scale 0, where it could not be seen; spawning has to bring it
    // to 1.
    EXPECT_EQ(tile->GetTransform()->LocalScale(), Vec3(1));
    EXPECT_EQ(tile->GetComponentInChildren<MeshRenderer>()->color, Color(1, 0, 0, 1));
}

} // namespace
} // namespace battle
