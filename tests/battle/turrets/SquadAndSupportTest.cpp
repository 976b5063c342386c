/*
 * Covers towers that work through something other than their own shots: the garrison with its
 * soldiers and flag, the support tower that buffs its neighbours, and the trap that looks for a
 * free piece of road. The garrison tests place a tower, let the squad take its posts and then move
 * the flag, hurt soldiers or carry the tower, checking who is shown and where. The support test
 * drives the buff controller by hand through Bind and Refresh, so its results depend on the order
 * of those calls.
 */
#include "FiringRange.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/healthbars/HealthBarUI.h"
#include "battle/turrets/support/SupportBuffController.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/turrets/towers/TurretSupport.h"
#include "battle/turrets/troops/BaseTroop.h"
#include "battle/turrets/troops/GarrisonFlagController.h"
#include "battle/turrets/troops/TroopSquadController.h"
#include "engine/render/world/LineRenderer.h"

namespace battle {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// Holds the garrison and its two controllers, which stay empty until PlaceGarrison has run. Tests
// that build their own tower or soldier do not call it.
class Squad : public FiringRange {
protected:
    void PlaceGarrison() {
        tower = driver.PlaceTower(TurretType::Garrison);
        squad = tower->GetComponentInChildren<TroopSquadController>();
        flag = tower->GetComponentInChildren<GarrisonFlagController>();
        // Gives the soldiers time to come out and reach the flag; the tests compare positions
        // right afterwards.
        Wait(5);
    }
    // Hands over a new point rather than shifting the old one. Whether the squad is shown changes
    // at once, while a test that wants the soldiers to march also calls NotifyFlagChanged.
    void MoveFlag(Vec3 position) {
        const Ref<Transform> point = SceneObject::Create("Point")->GetTransform();
        point->SetPosition(position);
        flag->SetFlagPoint(point);
    }
    static void Hurt(Ref<BaseTroop> troop, float amount) { troop->TakeDamage({amount, ClassType::None, false, {}}); }

    Ref<BaseTurret> tower;
    Ref<TroopSquadController> squad;
    Ref<GarrisonFlagController> flag;
};

TEST_F(Squad, TroopsFightAtTheFlagAndAreHealedAndRevivedAfterAWave) {
    PlaceGarrison();
    const auto fallen = squad->Troops()[0], wounded = squad->Troops()[1];
    // Heights are flattened first, so that only the distance on the ground counts.
    EXPECT_LT(Distance(WithY(fallen->GetTransform()->Position(), 0), flag->CurrentFlagPoint()->Position()), 0.7f);
    const auto enemy = Dummy(flag->CurrentFlagPoint()->Position());
    Wait(3);
    EXPECT_EQ(fallen->CurrentEnemyTarget(), enemy);
    EXPECT_GE(std::ranges::count(hits, TurretType::Garrison, [](const auto& hit) { return hit.Source.TurretType; }), 4);

    Hurt(fallen, kSturdy);
    Hurt(wounded, 10);
    // A fallen soldier stays visible for a moment before he is put away.
    Wait(1.1);
    EXPECT_FALSE(fallen->IsActive());
    // The first call fetches the event and the second raises it, which stands for a finished wave
    // without having to play one.
    EnemyManager::OnEleminateWave()();
    EXPECT_TRUE(fallen->IsActive());
    EXPECT_FALSE(fallen->IsDead());
    EXPECT_EQ(wounded->GetComponent<Health>()->GetCurrentHealth(), tower->StatValueOf(StatTypes::MaxHealth));
}

TEST_F(Squad, AFlagOutOfRangeHidesTheSquadAndItsReturnShowsOnlyTheLiving) {
    PlaceGarrison();
    const auto fallen = squad->Troops()[0], living = squad->Troops()[1];
    Hurt(fallen, kSturdy);
    // The limit is inclusive: a hundredth beyond it hides the squad, and exactly on it the squad
    // is shown. The fallen soldier must stay hidden, since moving the flag is no revival.
    MoveFlag(tower->Position() + kRight * (flag->FlagRange() + 0.01f));
    EXPECT_FALSE(living->IsActive());
    MoveFlag(tower->Position() + kRight * flag->FlagRange());
    EXPECT_TRUE(living->IsActive());
    EXPECT_FALSE(fallen->IsActive());
}

TEST_F(Squad, TroopsAndFlagAreNotCarriedOverTheBoard) {
    PlaceGarrison();
    const Ref<BaseTroop> troop = squad->Troops()[0];
    const Vec3 post = troop->GetTransform()->Position();
    Manager().MoveDeckItem(tower);
    // Moves the tower as a drag would. Soldiers and flag are hidden meanwhile instead of
    // travelling along with it.
    tower->DoMove(tower->Position() + kRight, 0.1f, Ease::Linear);
    Wait(0.3);
    EXPECT_FALSE(troop->IsActive());
    EXPECT_FALSE(flag->CurrentFlagPoint()->IsActive());
    Manager().CancelDeckItem();
    Wait(2);
    EXPECT_TRUE(troop->IsActive());
    EXPECT_TRUE(flag->CurrentFlagPoint()->IsActive());
    // Cancelling brings the soldier back to his old post, not to one worked out from where the
    // tower was dragged.
    EXPECT_LT(Distance(troop->GetTransform()->Position(), post), 0.01f);
}

TEST_F(Squad, ATroopThatTurnsBackSwingsRoundInsteadOfJumping) {
    PlaceGarrison();
    const Ref<Transform> troop = squad->Troops()[0]->GetTransform();
    // The health bar sits off the soldier's centre, so its position shows his turning as well as
    // his walking.
    const Ref<Transform> bar = troop->GetComponentInChildren<HealthBarUI>()->GetTransform();
    MoveFlag(tower->Position() + kRight * 2.0f);
    squad->NotifyFlagChanged();
    Wait(1);
    MoveFlag(tower->Position() - kRight * 2.0f);
    squad->NotifyFlagChanged();
    // A turn made in one frame would throw the bar to the other side at once. The limit of 0.1 a
    // frame allows for walking and a gradual swing only.
    for (int frame = 0; frame < 30; ++frame) {
        const Vec3 before = bar->Position();
        Step();
        EXPECT_LT(Distance(bar->Position(), before), 0.1f);
    }
    // He is heading towards negative x, and the bar has to be on the opposite side by now. This
    // keeps the loop from passing just because he never turned.
    EXPECT_GT(bar->Position().x, troop->Position().x);
}

TEST_F(Squad, AGarrisonPlacedFarFromTheRoadFieldsItsTroopsOnceItsRangeReaches) {
    // Set down directly on the open field, as there is no road within reach there.
    tower = Prefab("towers/Garrison").Instantiate<BaseTurret>(field, kNoRotation);
    tower->Init();
    Await(tower->PlaceItem());
    const auto troop = tower->GetComponentInChildren<TroopSquadController>()->Troops()[0];
    EXPECT_FALSE(troop->IsActive());
    // A range of 100 takes in the road, and the soldiers must come out without the tower being
    // placed again.
    tower->GetComponentInChildren<GarrisonFlagController>()->ApplyRange(100);
    Wait(1);
    EXPECT_TRUE(troop->IsActive());
    EXPECT_TRUE(troop->IsReady);
}

TEST_F(Squad, NewStatsKeepATroopsShareOfHealth) {
    const auto troop = Prefab("troops/Soldier").Instantiate<BaseTroop>(field, kNoRotation);
    troop->Init(1, 1, 100, 1, 0);
    Hurt(troop, 50);
    // The soldier has 50 of 100, which is one half, and half of the new maximum of 150 is 75.
    // Keeping the plain 50 would make an upgrade look like an injury.
    troop->ApplyCombatStats(1, 1, 150, 1, 2, false);
    EXPECT_EQ(troop->GetComponent<Health>()->GetCurrentHealth(), 75);
}

using SupportBuffs = FiringRange;

TEST_F(SupportBuffs, ATowerInReachOfTwoSlotsIsBuffedOnceUntilItIsRemoved) {
    const auto cannon = driver.PlaceTower(TurretType::Cannon);
    const float plain = cannon->StatValueOf(StatTypes::Damage);
    const auto support = Build(R"(
        <Use template="towers/_Tower" kind="Support">
          <TurretSupport style="tower" turretType="Support" buffController="#self" connectionLineFirePoint="#view"/>
          <Set target="detector"><PlacementChecker style="towerDetector"/></Set>
          <SupportBuffController detectors="#a #b #c"/>
          <SupportFeedback owner="#self" buffController="#self" connectionOrigin="#view" bodyParts="#look"
                           lineRendererTemplate="towers/parts/BuffLine"/>
          <Object id="a" position="1 0 0"><BuffDetector detectLayerMask="Tower" turretSupportReference="#tower"/></Object>
          <Object id="b" position="1 0 0"><BuffDetector detectLayerMask="Tower" turretSupportReference="#tower"/></Object>
          <Object id="c"><BuffDetector detectLayerMask="Tower" turretSupportReference="#tower"/></Object>
        </Use>)")
                             ->GetComponent<TurretSupport>();
    // Detectors a and b both sit 1 to the right of the support tower, which puts the two of them
    // exactly on the cannon.
    support->GetTransform()->SetPosition(cannon->Position() - kRight);
    support->Init();
    const auto buffs = support->GetComponent<SupportBuffController>();
    int changes = 0;
    // Subscribed before Bind, so a change reported during binding would be counted as well.
    buffs->TargetsChanged.Subscribe(support.Get(), [&] { ++changes; });
    buffs->Bind(support);
    buffs->Refresh();
    // The cannon is in reach already, but a support tower that has not been placed gives nothing.
    EXPECT_FALSE(cannon->IsBuffed());

    support->SetIsPlaced(true);
    // The first refresh finds the cannon and the second finds the same set, so only one change may
    // be reported. Two detectors on one tower still make one source and one line.
    buffs->Refresh();
    buffs->Refresh();
    EXPECT_EQ(changes, 1);
    EXPECT_FALSE(support->Owner()->Find("c")->IsActive());
    EXPECT_THAT(cannon->BuffSources(), SizeIs(1));
    EXPECT_GT(cannon->StatValueOf(StatTypes::Damage), plain);
    EXPECT_THAT(support->GetComponentsInChildren<LineRenderer>(), SizeIs(1));

    // The cannon is read again after this, before the next step. Its buff must be taken back on
    // removal, or the bonus would stay on a tower that the support no longer lists.
    TurretManager::Instance()->DestroyTurret(cannon);
    buffs->Refresh();
    EXPECT_THAT(buffs->CurrentTargets(), IsEmpty());
    EXPECT_EQ(cannon->StatValueOf(StatTypes::Damage), plain);
    // The line disappears only with the next frame, unlike the target list, which is empty right
    // after the refresh.
    Step();
    EXPECT_THAT(support->GetComponentsInChildren<LineRenderer>(), IsEmpty());
}

using RoadPlacement = FiringRange;

TEST_F(RoadPlacement, PassesOverRoadThatIsTaken) {
    const auto first = driver.PlaceTower(TurretType::Spike);
    const auto trap = Build(R"(
        <Use template="towers/_Tower" kind="Mines">
          <StandardTurret style="trap" turretType="Mines" placementStrategy="#self"/>
          <RoadPlacementStrategy/>
          <Set target="detector"><PlacableDetectorSpike style="trapDetector"/></Set>
        </Use>)")
                          ->GetComponent<BaseTurret>();
    trap->Init();
    // The strategy picks the spot itself. The spikes already occupy a piece of road, so the trap
    // has to settle on another one, and 0.9 apart rules out sharing it.
    trap->TryQualifiedPlacing();
    EXPECT_TRUE(trap->CanPlace());
    EXPECT_GT(Distance(trap->Position(), first->Position()), 0.9f);
}

} // namespace
} // namespace battle
