/*
 * Plays through what happens to towers, pieces and other deck items on the board: where they may
 * stand, how they are dragged, turned, moved, swapped and cancelled, and how buffs and range
 * bonuses follow them. The tests hold or place items through the driver, act through the game
 * manager or a simulated finger, wait for the animations to end, and then compare positions,
 * facings and stats. Checks on buffs and bonuses use Factor, so they do not depend on tuning
 * numbers. Later tests cover weapons and shots, the sound of a beam, and saved runs.
 */
#include "TowerFixture.h"
#include "app/time/TimeScaleHandler.h"
#include "battle/board/AllowedCells.h"
#include "battle/board/LevelManager.h"
#include "battle/cards/TowerSwap.h"
#include "battle/damage/shots/BaseProjectile.h"
#include "battle/damage/shots/BaseProjectileData.h"
#include "battle/flow/GameUIState.h"
#include "battle/flow/savedrun/RunSnapshot.h"
#include "battle/flow/savedrun/SaveChapterController.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/items/ExtraField.h"
#include "battle/turrets/items/ExtraRange.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/items/detectors/BaseDetector.h"
#include "battle/turrets/towers/TurretGarrison.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/turrets/troops/BaseTroop.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/turrets/weapons/beams/TeslaWeapon.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "platform/headless/SilentAudio.h"
#include "sandbox/analytics/Journal.h"

namespace battle {
namespace {

using namespace support::TowerField;
using support::BattleDriver;
using enum TurretType;

// What a tower on an ExtraRange piece gains: a range of 4 becomes 5.
constexpr float kRangeBonus = 1.25f;

class TowerRulesTest : public TowerFixture {
protected:
    // The wait lets the piece land, so that callers find it settled and a tower above it already
    // served.
    Ref<ExtraRange> PlacePiece(Vec3 position) {
        const Ref<ExtraRange> piece = driver.Hold("ExtraRange", position).As<ExtraRange>();
        EXPECT_TRUE(driver.Confirm());
        Wait(1);
        return piece;
    }

    // Picks the tower up, slides it over and confirms. The slide takes 0.1 seconds and must be
    // over before the confirmation, which places the tower where it then is.
    void Move(Ref<BaseTurret> tower, Vec3 to) {
        Manager().MoveDeckItem(tower);
        Step(2);
        tower->DoMove(to, 0.1f, Ease::Linear);
        Wait(0.3);
        EXPECT_TRUE(driver.Confirm());
        Wait(1);
    }

    // Holds only for the camera's view at the moment of the call, so a point should be projected
    // right before it is touched.
    static Vec2 OnScreen(Vec3 point) { return Vec2(Camera::Main()->WorldToScreenPoint(point)); }

    void Drag(Vec3 from, Vec3 to) {
        finger.Drag(OnScreen(from), OnScreen(to));
        Wait(2);
    }

    /// False when the two refuse.
    bool Swap(Ref<BaseTurret> first, Ref<BaseTurret> second) {
        const Ref<TowerSwap> swap = Scenes::FindAll<TowerSwap>().front();
        swap->SwapDeckItem();
        swap->Choose(first);
        swap->Choose(second);
        if (swap->SwapTurrets()) return true;
        // A refused pair would otherwise stay chosen and get in the way of the next swap.
        swap->ForgetChoices();
        return false;
    }

    /// A live stat as a multiple of its kind's.
    static float Factor(Ref<BaseTurret> tower, StatTypes stat) {
        // Dividing by the kind's present stats cancels out upgrades and leaves what buffs and
        // bonuses do: 25 over 20 gives 1.25.
        return tower->StatValueOf(stat) /
               StatValue(TurretManager::Instance()->GetTurretStatsByType(tower->TurretType()), stat);
    }

    /// Tiles beside the road, one and two cells nearer to the hall than the look-out.
    static Vec3 Roadside(int cellsFromHall) { return BattleDriver::RoadPoint(cellsFromHall) - Along(); }
};

TEST_F(TowerRulesTest, TowersStandBesideTheRoadAndTrapsOnIt) {
    // Takes the card in hand over the spot, reads the verdict and puts the card back, so that each
    // trial starts with an empty hand.
    const auto mayStand = [&](const char* card, Vec3 spot) {
        const bool verdict = driver.Hold(card, spot)->CanPlace();
        Manager().CancelDeckItem();
        Step();
        return verdict;
    };
    const Vec3 road = SpotFor(Spike);
    EXPECT_TRUE(mayStand("Cannon", LookOut()));
    EXPECT_FALSE(mayStand("Cannon", road));
    EXPECT_FALSE(mayStand("Cannon", LookOut() - Along())) << "nothing beside it";
    // The cell where the road can go on is refused to towers.
    EXPECT_FALSE(
        mayStand("Cannon", PathManager::Instance()->GetEndFreePositionPath(PathManager::Instance()->Paths()[0])));
    EXPECT_TRUE(mayStand("Spike", road));
    EXPECT_FALSE(mayStand("Spike", LookOut()));
    for (const char* card : {"Cannon", "Mines", "Boomerang", "ExtraRange"})
        EXPECT_TRUE(mayStand(card, Vec3(0))) << card << " finds a spot by itself";

    // A trap takes up its road cell, so the next one is turned away there, and further down the
    // cell is no longer marked either.
    driver.PlaceTower(Spike, road);
    EXPECT_FALSE(mayStand("Mines", road));

    const auto isMarked = [&](const char* card, Vec3 spot) {
        driver.Hold(card, road);
        // The marks have to be copied before the cancel, which ends the holding that they belong
        // to.
        const std::vector<Vec3> marked = Scenes::Find<AllowedCells>()->Cells();
        Manager().CancelDeckItem();
        Step();
        return std::ranges::any_of(marked, [spot](Vec3 cell) { return CellOf(cell) == CellOf(spot); });
    };
    EXPECT_TRUE(isMarked("Cannon", LookOut()));
    EXPECT_FALSE(isMarked("Cannon", LookOut() - Along()));
    EXPECT_FALSE(isMarked("Cannon", road));
    EXPECT_FALSE(isMarked("Mines", road));
    EXPECT_TRUE(isMarked("Mines", BattleDriver::RoadPoint(1)));
}

TEST_F(TowerRulesTest, AHeldTowerMayStandOnEachMarkedCell) {
    const auto tryMarkedCells = [](Ref<BaseTurret> tower) {
        const std::vector<Vec3> marked = Scenes::Find<AllowedCells>()->Cells();
        EXPECT_TRUE(std::ranges::any_of(marked, [](Vec3 cell) { return CellOf(cell) == CellOf(LookOut()); }));
        for (const Vec3& cell : marked) {
            // The marks shown to the player and the verdict on a spot must agree, so each marked
            // cell is tried in turn. CheckDetect has to follow each move, as the verdict rests on
            // what the detectors find at the new cell.
            tower->SetPlacementPosition(cell);
            tower->CheckDetect();
            EXPECT_TRUE(tower->CanPlace()) << EnumName(tower->TurretType()) << " at " << cell.x << ' ' << cell.z;
        }
    };
    tryMarkedCells(driver.HoldTower(Boomerang));
    Manager().CancelDeckItem();
    Step();
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    Manager().MoveDeckItem(cannon);
    // A tower that is picked up must not block its own cell: the look-out has to be marked
    // although the cannon was standing there.
    tryMarkedCells(cannon);
}

TEST_F(TowerRulesTest, ARallyFlagMayStandOnEachMarkedCell) {
    Manager().SetDeckItem(driver.PlaceTower(Garrison, LookOut()));
    // From here on the deck item is the flag, no longer the garrison.
    Manager().SelectFlag();
    const std::vector<Vec3> marked = Scenes::Find<AllowedCells>()->Cells();
    EXPECT_FALSE(marked.empty());
    for (const Vec3& cell : marked) {
        Manager().DeckItem()->GetTransform()->SetPosition(cell);
        EXPECT_TRUE(Manager().DeckItem()->CanPlace()) << cell.x << ' ' << cell.z;
    }
}

TEST_F(TowerRulesTest, AnItemTurnedOnItsWayStillArrivesAndANewMoveReplacesTheOld) {
    const Ref<DeckItem> item = driver.Hold("Cannon", LookOut());
    item->DoMove(Roadside(1), 2, Ease::Linear);
    // The first move would still be running when this one ends; were it not replaced, it would
    // pull the item away to its own goal.
    item->DoMove(Roadside(2), 0.3f, Ease::Linear);
    Step(3);
    // The three turns are asked for in the same frame while the item is moving, yet must add up: 3
    // * 90 = 270.
    for (int turn = 0; turn < 3; ++turn)
        item->AnimatedRotate(Ease::Linear, 0.2f);
    Wait(3);
    EXPECT_TRUE(Approximately(item->Position(), Roadside(2)));
    EXPECT_NEAR(item->GetTransform()->LocalEulerAngles().y, 270, 0.1f);
}

TEST_F(TowerRulesTest, ATowerTurnsByAQuarterWhereverItLooked) {
    const Ref<BaseTurret> tower = driver.PlaceTower(WindBlower, LookOut());
    for (const Vec3& facing : {-kRight, kRight, kForward, -kForward}) {
        tower->GetTransform()->SetRotation(LookRotation(facing));
        // Read before the turn: a quarter turn must bring the forward axis to where the right one
        // points now. The four facings take the angle once around the full circle, including the
        // wrap back to zero.
        const Vec3 right = tower->GetTransform()->Right();
        tower->AnimatedRotate(Ease::Linear, 0.2f);
        Wait(0.5);
        EXPECT_LT(Angle(tower->GetTransform()->Forward(), right), 1);
    }
}

TEST_F(TowerRulesTest, AFingerDragsAHeldTowerByItsHandle) {
    const Ref<DeckItem> item = driver.Hold("Cannon", LookOut());
    Wait(3);
    Drag(LookOut(), Roadside(1));
    EXPECT_TRUE(Approximately(item->Position(), Roadside(1)));
    EXPECT_FALSE(item->IsSelecting());
}

TEST_F(TowerRulesTest, TheBuffAndTheRangeBonusOutliveEachOtherAndAnUpgrade) {
    const Ref<BaseTurret> mortar = driver.PlaceTower(Mortar, LookOut());
    const Ref<BaseTurret> support = driver.PlaceTower(Support, LookOut() - Along());
    // The support's damage stat is a percentage: 25 makes a factor of 1.25.
    const float buff = 1 + support->StatValueOf(StatTypes::Damage) / 100;
    PlacePiece(LookOut());
    // The upgrade changes the stats beneath, and both the buff and the bonus have to be found on
    // the new ones.
    TurretManager::Instance()->UpgradeTurrets(Mortar);
    EXPECT_FLOAT_EQ(Factor(mortar, StatTypes::Damage), buff);
    EXPECT_FLOAT_EQ(Factor(mortar, StatTypes::MaxAttackRange), kRangeBonus);

    // With the support gone only its own share may go: the damage factor falls back to 1 and the
    // range keeps its bonus.
    TurretManager::Instance()->DestroyTurret(support);
    Wait(1);
    EXPECT_FLOAT_EQ(Factor(mortar, StatTypes::Damage), 1);
    EXPECT_FLOAT_EQ(Factor(mortar, StatTypes::MaxAttackRange), kRangeBonus);
}

TEST_F(TowerRulesTest, ASupportsUpgradeReachesTheTowersThatItAlreadyBuffs) {
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    const Ref<BaseTurret> support = driver.PlaceTower(Support, LookOut() - Along());
    const float before = Factor(cannon, StatTypes::Damage);
    // Nothing is placed or moved here, so the upgrade itself has to carry the new percentage over
    // to the cannon.
    TurretManager::Instance()->UpgradeTurrets(Support);
    EXPECT_GT(Factor(cannon, StatTypes::Damage), before);
    EXPECT_FLOAT_EQ(Factor(cannon, StatTypes::Damage), 1 + support->StatValueOf(StatTypes::Damage) / 100);
}

TEST_F(TowerRulesTest, ATowerThatIsPickedUpCanBeDraggedAndACancelLeavesItAsItWas) {
    const Ref<BaseTurret> blower = driver.PlaceTower(WindBlower, LookOut());
    // Turned against the facing it got when placed, so that a cancel that merely chose a facing
    // afresh would be caught.
    const Vec3 facing = -blower->GetTransform()->Forward();
    blower->GetTransform()->SetRotation(LookRotation(facing));
    Manager().MoveDeckItem(blower);
    Manager().ChangeUIState(GameUIState::PlacementState);
    Wait(3);
    Drag(LookOut(), Roadside(1));
    EXPECT_TRUE(Approximately(blower->Position(), Roadside(1)));

    Manager().CancelDeckItem();
    Wait(2);
    EXPECT_TRUE(Approximately(blower->Position(), LookOut()));
    EXPECT_LT(Angle(blower->GetTransform()->Forward(), facing), 1);
    EXPECT_FALSE(blower->PlacementChecker()->IsShown());
    EXPECT_FALSE(blower->Owner()->Find("lane")->IsActive());
}

TEST_F(TowerRulesTest, ASupportWhoseMoveIsCancelledBuffsAgain) {
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    Manager().MoveDeckItem(driver.PlaceTower(Support, LookOut() - Along()));
    // Gives the lifted support time to let go of the cannon; otherwise the buff could simply have
    // stayed on.
    Step(2);
    Manager().CancelDeckItem();
    Wait(2);
    EXPECT_TRUE(cannon->IsBuffed());
}

TEST_F(TowerRulesTest, ACardIsNotJudgedWhereTheFlagWasDragged) {
    Manager().SetDeckItem(driver.PlaceTower(Garrison, LookOut()));
    Manager().SelectFlag();
    Manager().ChangeUIState(GameUIState::PlacementState);
    Wait(3);
    // Leaves the flag on a road cell, where no cannon may stand. The card held afterwards must be
    // judged at its own tile, not there.
    Drag(Manager().DeckItem()->Position(), BattleDriver::RoadPoint(kCorner + 1));
    ASSERT_TRUE(Approximately(Manager().DeckItem()->Position(), BattleDriver::RoadPoint(kCorner + 1)));
    ASSERT_TRUE(driver.Confirm());
    Wait(1);
    EXPECT_TRUE(driver.Hold("Cannon", Roadside(1))->CanPlace());
}

TEST_F(TowerRulesTest, APieceLiftsTheTowerUnderItAndLetsItDownWhenCancelled) {
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    driver.Hold("ExtraRange", LookOut());
    Wait(0.1);
    EXPECT_GT(cannon->View()->LocalPosition().y, 0.1f);
    Manager().CancelDeckItem();
    Wait(1);
    EXPECT_NEAR(cannon->View()->LocalPosition().y, 0, 0.001f);

    Manager().SetState(GameState::Play);
    driver.Hold("ExtraRange", LookOut());
    Wait(1);
    ASSERT_TRUE(driver.Confirm());
    // The offer comes right after the confirmation, when the lift may still be under way. The
    // tower must reach its full height all the same, and must not move on when time runs at its
    // normal pace again.
    Manager().SetState(GameState::SuggestCard);
    Wait(2);
    EXPECT_NEAR(cannon->View()->LocalPosition().y, cannon->GetIncreasedOffset().y, 0.001f);
    Time::SetScale(1);
    Wait(1);
    EXPECT_NEAR(cannon->View()->LocalPosition().y, cannon->GetIncreasedOffset().y, 0.001f);
}

TEST_F(TowerRulesTest, APieceFollowsWhoStandsOnIt) {
    const Ref<ExtraRange> first = PlacePiece(LookOut());
    const Ref<ExtraRange> second = PlacePiece(Roadside(2));
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    Wait(1);
    EXPECT_TRUE(first->UnderTurret());

    // The old piece has to notice that the tower left and the new one that it came. The bonus is
    // there once, 1.25, and not piled on top of the first.
    Move(cannon, Roadside(2));
    EXPECT_FALSE(first->UnderTurret());
    EXPECT_TRUE(second->UnderTurret());
    EXPECT_FLOAT_EQ(Factor(cannon, StatTypes::AttackRange), kRangeBonus);

    Move(cannon, Roadside(1));
    EXPECT_FALSE(second->UnderTurret());
    EXPECT_FLOAT_EQ(Factor(cannon, StatTypes::AttackRange), 1);

    // A garrison gets no bonus, so the piece beneath must not count it as its tower.
    const Ref<BaseTurret> refused = driver.PlaceTower(Garrison, LookOut());
    Wait(1);
    EXPECT_FALSE(first->UnderTurret());
    EXPECT_FLOAT_EQ(Factor(refused, StatTypes::MaxAttackRange), 1);
}

TEST_F(TowerRulesTest, ASwapLeavesThePieceAndItsBonusToTheNewcomer) {
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    const Ref<BaseTurret> laser = driver.PlaceTower(Laser, Roadside(1));
    const Ref<ExtraRange> piece = PlacePiece(LookOut());
    ASSERT_TRUE(Swap(cannon, laser));
    EXPECT_TRUE(cannon->PlacementChecker()->IsShown());
    Wait(3);
    EXPECT_FALSE(cannon->PlacementChecker()->IsShown());
    // The piece belongs to the spot: whoever ends up on it gets the bonus and whoever leaves loses
    // it.
    EXPECT_EQ(piece->SelectedTurret(), laser);
    EXPECT_FLOAT_EQ(Factor(laser, StatTypes::AttackRange), kRangeBonus);
    EXPECT_FLOAT_EQ(Factor(cannon, StatTypes::AttackRange), 1);
}

TEST_F(TowerRulesTest, ATowerOnTheRoadSwapsWithItsLikeAndLetsTheRoadRunOn) {
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    const Ref<BaseTurret> other = driver.PlaceTower(Mines, BattleDriver::RoadPoint(kCorner));
    const Ref<PathManager> paths = PathManager::Instance();
    const Vec3 lastCell = CellBeforeEnd(paths->GetEndPositionFirstPath(), paths->GetlastRoadPosition());
    for (const TurretType type : {Spike, Mines, FireWorks}) {
        SCOPED_TRACE(EnumName(type));
        const Ref<BaseTurret> trap = driver.PlaceTower(type, lastCell);
        Wait(1);
        // A trap needs the road and a cannon must keep off it, so neither could stand in the
        // other's place.
        EXPECT_FALSE(Swap(trap, cannon));
        ASSERT_TRUE(Swap(trap, other));
        Wait(3);
        // The second swap brings the trap back to the last cell, so that the road is tried with a
        // trap there that has been swapped away and back.
        ASSERT_TRUE(Swap(trap, other));
        Wait(3);

        EXPECT_TRUE(driver.Hold("Straight")->CanPlace());
        Manager().CancelDeckItem();
        trap->RemoveTurret();
        Wait(1);
    }
}

TEST_F(TowerRulesTest, ASwappedBoomerangFacesTheRoadOfItsNewPlaceAndNeedsOneThere) {
    const Ref<BaseTurret> boomerang = driver.PlaceTower(Boomerang, Roadside(1));
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    // The laser's tile touches the cannon's but not the road, and a boomerang needs a road beside
    // it.
    EXPECT_FALSE(Swap(driver.PlaceTower(Laser, LookOut() - Along()), boomerang));
    // Turned the wrong way first, so that the facing at the end has to come from the swap.
    boomerang->GetTransform()->SetRotation(LookRotation(-Along()));
    ASSERT_TRUE(Swap(boomerang, cannon));
    Wait(3);
    EXPECT_LT(Angle(boomerang->GetTransform()->Forward(), Along()), 1);
}

TEST_F(TowerRulesTest, ATowerMovedOverAPieceAndPutBackStandsOnTheGround) {
    PlacePiece(Roadside(1));
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    Manager().MoveDeckItem(cannon);
    Wait(1);
    cannon->DoMove(Roadside(1), 0.1f, Ease::Linear);
    Wait(1);
    // Over the piece the tower is raised. The cancel returns it to bare ground, so that height
    // must be taken off again.
    Manager().CancelDeckItem();
    Wait(2);
    EXPECT_NEAR(cannon->View()->LocalPosition().y, 0, 0.001f);
}

TEST_F(TowerRulesTest, ANewItemCanBeDraggedIntoTheMiddleOfTheBoard) {
    const Ref<BaseTurret> cannon = driver.HoldTower(Cannon, kRight);
    Manager().ChangeUIState(GameUIState::PlacementState);
    Wait(3);
    Drag(kRight, Vec3(0));
    EXPECT_TRUE(Approximately(cannon->Position(), Vec3(0)));
}

TEST_F(TowerRulesTest, AnOfferEndsTheSelectionOfAPiece) {
    const Ref<ExtraRange> piece = PlacePiece(LookOut());
    Wait(2);
    finger.Tap(OnScreen(piece->Position()));
    EXPECT_TRUE(Manager().HasSelectedDeckItem());
    Manager().SuggestCards();
    Wait(1);
    EXPECT_FALSE(Manager().HasSelectedDeckItem());
}

TEST_F(TowerRulesTest, ATowerThatCrumblesHurtsNobody) {
    for (const TurretType type : {Vulcan, Laser, FlameThrower, Tesla}) {
        SCOPED_TRACE(EnumName(type));
        const Ref<BaseTurret> tower = driver.PlaceTower(type, LookOut());
        const Ref<BaseEnemy> enemy = Dummy(EnemyType::Infantry, kCorner + 1);
        ASSERT_TRUE(WaitUntil([&] { return HitsOn(enemy).size() >= 3; }));
        tower->RemoveTurret();
        // Counted right after the removal, when the tower may still be crumbling; from then on the
        // number must stand still.
        const size_t before = HitsOn(enemy).size();
        Wait(1);
        EXPECT_EQ(HitsOn(enemy).size(), before);
        driver.KillAllEnemies();
    }
}

TEST_F(TowerRulesTest, ATurnedSupportGoesOnShowingWhomItReaches) {
    const Ref<BaseTurret> support = driver.PlaceTower(Support, LookOut());
    Wait(2);
    finger.Tap(OnScreen(support->Position()));
    Wait(1);
    const Ref<SceneObject> reach = support->Owner()->Find("reach0")->Find("rectangle");
    ASSERT_TRUE(reach->IsActive());
    // The turn must not end the selection that made the marks visible.
    Manager().AnimatedRotatePlace();
    Wait(1);
    EXPECT_TRUE(reach->IsActive());
}

TEST_F(TowerRulesTest, ATowerThatLandsOnAPieceIsBuffedAndATurnedSupportLetsGo) {
    const Ref<BaseTurret> support = driver.PlaceTower(Support, LookOut());
    PlacePiece(LookOut() - Along());
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut() - Along());
    // The cannon stands higher on the piece, and the support must find it there too.
    EXPECT_TRUE(cannon->IsBuffed());
    // After a quarter turn the support no longer reaches this side.
    support->AnimatedRotate(Ease::Linear, 0.2f);
    Wait(0.5);
    EXPECT_FALSE(cannon->IsBuffed());
}

TEST_F(TowerRulesTest, ASupportWithItsOwnDetectorsBuffsOnlyWhileItStands) {
    Refit(Support, R"(<TurretSupport style="tower" turretType="Support" buffDetectors="#a #b"
                          connectionLineFirePoint="#view" lineRendererTemplate="towers/parts/BuffLine"/>
                      <Use id="a" template="towers/parts/_BuffSlot" position="1 .3 0"/>
                      <Use id="b" template="towers/parts/_BuffSlot" position="-1 .3 0"/>)");
    const Ref<BaseTurret> cannon = driver.PlaceTower(Cannon, LookOut());
    // Held only: the detectors look around, but the buff must wait until the support is placed.
    driver.Hold("Support", LookOut() - Along())->CheckDetect();
    EXPECT_FALSE(cannon->IsBuffed());
    Manager().CancelDeckItem();
    Step();

    const Ref<BaseTurret> support = driver.PlaceTower(Support, LookOut() - Along());
    EXPECT_GT(Factor(cannon, StatTypes::Damage), 1);
    // Destroyed outright, without the manager's DestroyTurret, and the buff must still be
    // withdrawn.
    support->Owner()->Destroy();
    Step();
    EXPECT_FLOAT_EQ(Factor(cannon, StatTypes::Damage), 1);
}

TEST_F(TowerRulesTest, AGarrisonWithItsOwnTroopsFollowsTheRallyFlag) {
    Refit(Garrison, R"(<TurretGarrison style="tower" turretType="Garrison" troops="#troop" currentFlagPoint="#rally"
                           troopSkinSet="design/troops/SoldierSkins"/>
                       <Object id="rally"/><Use id="troop" template="troops/Soldier" active="false"/>)");
    const Ref<BaseTurret> garrison = driver.PlaceTower(Garrison, LookOut());
    Manager().SetDeckItem(garrison);
    Manager().SelectFlag();
    // The flag slides for 0.1 seconds, so the verdict is asked for only after it has arrived.
    const auto mayRallyAt = [&](Vec3 spot) {
        Manager().DeckItem()->DoMove(spot, 0.1f, Ease::Linear);
        Wait(0.3);
        return Manager().DeckItem()->CanPlace();
    };
    EXPECT_FALSE(mayRallyAt(Roadside(2)));
    EXPECT_FALSE(mayRallyAt(BattleDriver::RoadPoint(kCorner + 4))) << "too far";
    EXPECT_TRUE(mayRallyAt(BattleDriver::RoadPoint(kCorner + 2)));
    ASSERT_TRUE(driver.Confirm());
    Wait(8);
    const Vec3 troop = garrison->GetComponentInChildren<BaseTroop>()->GetTransform()->Position();
    EXPECT_LT(Distance(troop, BattleDriver::RoadPoint(kCorner + 2)), 0.6f);
}

TEST_F(TowerRulesTest, ANewerBoostRunsItsOwnDuration) {
    const Ref<BaseWeapon> weapon = driver.PlaceTower(Cannon, LookOut())->Weapon();
    const float plain = weapon->Damage();
    weapon->BoostDamage(10, 2);
    Wait(1);
    weapon->BoostDamage(50, 2);
    Wait(1.5);
    // Now at 2.5 seconds: the first boost was due to end at 2, the second lasts until 3. The old
    // end must not cut the new boost short, and the new one replaces the old: 1.5, not 1.6.
    EXPECT_FLOAT_EQ(weapon->Damage(), plain * 1.5f);
    Wait(1);
    EXPECT_FLOAT_EQ(weapon->Damage(), plain);
}

TEST_F(TowerRulesTest, ABoomerangFacesItsLaneAndGoesBackToItFromAnEmptyOne) {
    const Ref<BaseTurret> tower = driver.PlaceTower(Boomerang, LookOut());
    EXPECT_LT(Angle(tower->GetTransform()->Forward(), Along()), 1);
    tower->AnimatedRotate(Ease::Linear, 0.2f);
    Wait(0.5);
    EXPECT_GT(Angle(tower->GetTransform()->Forward(), Along()), 89);
    // Turned to a side without a road, it must go back to its lane as soon as the range is hidden,
    // without a wait.
    tower->ActiveRangeRadius(false, 0);
    EXPECT_LT(Angle(tower->GetTransform()->Forward(), Along()), 1);
}

TEST_F(TowerRulesTest, AnExtraFieldAddsOnlyTheTilesBeyondTheEdge) {
    const size_t before = LevelManager::Instance()->Tiles().size();
    const Ref<DeckItem> field = driver.Hold("ExtraField", LookOut());
    EXPECT_FALSE(field->CanPlace()) << "wholly on the board";
    field->SetPlacementPosition(LookOut() - Along() * 3.0f);
    EXPECT_FALSE(field->CanPlace()) << "its anchor is off the board";
    // Two cells out, the anchor is still on the board while three of the tiles lie beyond the
    // edge; those that overlap the board must not be added a second time.
    field->SetPlacementPosition(LookOut() - Along() * 2.0f);
    ASSERT_TRUE(driver.Confirm());
    Wait(1);
    EXPECT_EQ(LevelManager::Instance()->Tiles().size(), before + 3);
    EXPECT_FALSE(field);

    std::vector<Json> reports = sandbox::Journal::Read(*Device().files);
    std::erase_if(reports, [](const Json& line) { return line["name"] != Json("ExtraFieldUsed"); });
    ASSERT_FALSE(reports.empty());
    EXPECT_THAT(reports[0].Dump(), testing::HasSubstr(R"("AddedTileCount":"3")"));
    EXPECT_THAT(reports[0].Dump(), testing::Not(testing::HasSubstr("DistanceToRoad2")));
}

TEST_F(TowerRulesTest, AMineSparesWhoeverHasLeftAndAnAreaPulseHitsAndSlows) {
    driver.PlaceTower(Mines, SpotFor(Mines));
    const Ref<BaseEnemy> enemy = Dummy(EnemyType::Infantry, kCorner + 1);
    Wait(0.5);
    // Moved off the trap before it goes off: the blast must hit those who are there when it
    // bursts, not whoever set it off.
    enemy->GetTransform()->SetPosition(LookOut());
    Wait(2);
    EXPECT_TRUE(hits.empty());

    Refit(Spike, R"(<StandardTurret style="tower" turretType="Spike" weapon="#tower"/>
                    <AoeWeapon targetType="Ground" targetLayer="Enemy"/>)");
    driver.PlaceTower(Spike, LookOut());
    EXPECT_TRUE(WaitUntil([&] { return enemy->IsSlowed() && !hits.empty(); }, 3));
}

TEST_F(TowerRulesTest, AShellThatEndsOnItsHitBurstsOnce) {
    const Ref<SceneObject> shell = Build(R"(<Object>
        <Hitbox hurtboxLayer="Enemy"/>
        <MortarProjectile hitbox="#self" speed="4" isOnHitCallEnd="true" impactParticle="#blast"/>
        <Particles id="blast" playOnEnable="false" burst="1" lifetime="10"/></Object>)");
    const Ref<BaseEnemy> enemy = Dummy(EnemyType::Infantry, kCorner);
    const float health = enemy->CurrentHealth();
    MortarProjectileData launch;
    launch.startPosition = LookOut();
    launch.target = enemy->GetTransform();
    launch.damage = {10, false};
    launch.damageRadius = 0.5f;
    shell->GetComponent<BaseProjectile>()->Init(launch);
    shell->GetComponent<BaseProjectile>()->Action();
    Wait(2);
    EXPECT_FLOAT_EQ(enemy->CurrentHealth(), health - 10);
    // Each burst releases one particle that lives for ten seconds, far longer than the wait, so a
    // second burst would show as a count of 2.
    EXPECT_EQ(shell->GetComponentInChildren<ParticleSystem>()->ParticleCount(), 1);
}

TEST_F(TowerRulesTest, ATeslaShocksTwelveButDrawsTenBeams) {
    const Ref<TeslaWeapon> weapon = driver.PlaceTower(Tesla, LookOut())->Weapon().As<TeslaWeapon>();
    std::vector<Ref<BaseEnemy>> crowd(12);
    std::ranges::generate(crowd, [] { return Dummy(EnemyType::Infantry, kCorner); });
    Wait(1);
    EXPECT_TRUE(std::ranges::none_of(crowd, [&](Ref<BaseEnemy> enemy) { return HitsOn(enemy).empty(); }));
    // All twelve are hurt, but only ten beams are drawn. The count must fall to zero once the
    // targets are dead.
    EXPECT_EQ(weapon->BeamCount(), 10);
    for (const Ref<BaseEnemy>& enemy : crowd)
        enemy->InstantDieForReal();
    Step(2);
    EXPECT_EQ(weapon->BeamCount(), 0);
}

TEST_F(TowerRulesTest, ALaserIsSilentWhileAWindowHoldsTheBattle) {
    const auto hums = [this] {
        return std::ranges::any_of(platform::SilentAudio::Of(Device()).Voices(),
                                   [](const auto& voice) { return voice.second.name == "LaserMissile"; });
    };
    driver.PlaceTower(Laser, LookOut());
    Dummy(EnemyType::Infantry, kCorner + 1);
    ASSERT_TRUE(WaitUntil(hums));
    app::TimeHold window = app::TimeScaleHandler::HoldTime();
    Step(2);
    EXPECT_FALSE(hums());
    window.Release();
    EXPECT_TRUE(WaitUntil(hums));
}

TEST_F(TowerRulesTest, TowersThatFaceTheRoadByThemselvesKeepTheirSavedFacing) {
    // Against the road's direction, which is not how a boomerang faces by itself, so its facing
    // has to come from the save.
    const Quat away = LookRotation(-Along());
    driver.PlaceTower(Boomerang, LookOut())->GetTransform()->SetRotation(away);
    driver.PlaceTower(WindBlower, Roadside(1))->GetTransform()->SetRotation(away);
    SaveChapterController::Save(TryCreateSaveData().value());
    Relaunch();
    driver.Enter();
    Wait(2);
    // The references from before the relaunch belong to the old run, so the towers are fetched
    // again.
    ASSERT_EQ(TurretManager::Instance()->Turrets().size(), 2u);
    for (const Ref<BaseTurret>& tower : TurretManager::Instance()->Turrets())
        EXPECT_LT(Angle(tower->GetTransform()->Forward(), -Along()), 1) << EnumName(tower->TurretType());
}

TEST_F(TowerRulesTest, ItemsThatArePutBackAtOnceFindEachOtherInEitherOrder) {
    // Places an item in the same frame in which it is created, with no step in between, so nothing
    // has settled when the next one follows.
    const auto putBack = [&](const char* path, Vec3 position) {
        const Ref<DeckItem> item = Manager().CreateDeckItem(Prefab(path), position, kNoRotation, false);
        Manager().PlaceDeckItem({}, true);
        return item;
    };
    // Once the piece comes first and once the tower; in both orders the two must find each other.
    putBack("items/ExtraRange", LookOut());
    const Ref<BaseTurret> placedSecond = putBack("towers/Cannon", LookOut()).As<BaseTurret>();
    const Ref<BaseTurret> placedFirst = putBack("towers/Cannon", Roadside(1)).As<BaseTurret>();
    putBack("items/ExtraRange", Roadside(1));
    Wait(3);
    EXPECT_FLOAT_EQ(Factor(placedSecond, StatTypes::AttackRange), kRangeBonus);
    EXPECT_FLOAT_EQ(Factor(placedFirst, StatTypes::AttackRange), kRangeBonus);
}

} // namespace
} // namespace battle
