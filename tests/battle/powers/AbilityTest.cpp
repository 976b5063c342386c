/*
 * Plays the abilities in a real battle by way of their buttons: aiming, firing, running, cooling
 * down, and the particular effect of each kind. A test calls Begin first, which starts the battle
 * and begins recording the damage that abilities send. It then fires at the road, mostly at an
 * enemy that neither walks nor dies, and judges by the recorded hits, the enemy's condition or the
 * ability's state. Resetting the cooldowns in the middle of a test allows a second use without the
 * wait. Game speed and UI mode are checked as well, because aiming changes both.
 */
#include "app/time/TimeScaleHandler.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/board/Tile.h"
#include "battle/damage/Health.h"
#include "battle/damage/Hurtbox.h"
#include "battle/enemies/Dummy.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/enemies/units/states/EnemyStateMachine.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/hall/MainHall.h"
#include "battle/powers/abilities/ElectricalAoe.h"
#include "battle/powers/abilities/kinds/WallAbility.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/troops/GarrisonTroop.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/ui/powers/AbilityButton.h"
#include "engine/render/Camera.h"
#include "support/GameTest.h"
#include "support/PowersDriver.h"
#include "tutorial/firstbattle/steps/BossStep.h"

namespace battle {
namespace {

using app::TimeScaleState;
using support::BattleDriver;
using State = BaseAbility::AbilityState;

class AbilityTest : public support::GameTest {
protected:
    // Must run before the other helpers, which need the battle and its abilities. Damage from
    // towers, troops of the garrison or enemies carries another source kind and stays out of hits.
    void Begin(std::vector<AbilityType> abilities) {
        powers.Start(std::move(abilities));
        Health::OnDamageResolved().Subscribe(&Ability(), [this](const DamageResolvedEvent& hit) {
            if (hit.Source.SourceKind == DamageSourceKind::Ability) hits.push_back(hit.SentDamage);
        });
    }
    /// It stands still on the road, and outlives whatever hits it.
    static Ref<BaseEnemy> Dummy(EnemyType type = EnemyType::Infantry) {
        const Ref<BaseEnemy> enemy = support::PowersDriver::EnemyOnRoad(type);
        enemy->Mover()->SetSpeed(0);
        enemy->GetHurtBox()->Health()->Init(1e6f);
        return enemy;
    }
    void Fire() { powers.Fire(powers.MidRoad()); }
    // Watches the first slot only. An ability in the second slot may still be aimed or running
    // afterwards.
    void WaitForItsEnd() {
        ASSERT_TRUE(WaitUntil([] { return !Ability().IsActive(); }));
    }
    // Static, so that lambdas without a capture can call it inside WaitUntil.
    static BaseAbility& Ability(int slot = 0) { return support::PowersDriver::Ability(slot); }
    static TimeScaleState Speed() { return app::TimeScaleHandler::Instance()->AppliedGameSpeedState(); }
    static GameUIState Mode() { return GameUI::Instance()->CurrentUiState(); }

    support::PowersDriver powers{*this};
    std::vector<float> hits;
};

class EveryAbility : public AbilityTest, public testing::WithParamInterface<int> {};

TEST_P(EveryAbility, IsAimedFiresEndsAndCoolsDown) {
    Begin({AbilityType(GetParam())});
    Dummy();
    // Aim leaves the finger down. The slow motion belongs to the preview and must be gone once the
    // release has fired the ability.
    powers.Aim(powers.MidRoad());
    EXPECT_EQ(Ability().State(), State::Preview);
    EXPECT_EQ(Speed(), TimeScaleState::Slow);
    powers.Release();
    ASSERT_TRUE(Ability().IsActive());
    EXPECT_EQ(Speed(), TimeScaleState::Normal);
    EXPECT_EQ(Mode(), GameUIState::GamePlayState);
    EXPECT_NEAR(powers.Button().TotalSecondsLeft(), Ability().CoolDown(), 1);

    WaitForItsEnd();
    // The use is over but the cooldown is not, so this tap must do nothing.
    finger.Tap("Ability1/button");
    EXPECT_EQ(Ability().State(), State::Inactive);
    BattleDriver::KillAllEnemies();
    // Waits the full cooldown from here, although part of it passed while the ability ran, so it
    // is surely over at the next tap.
    Wait(Ability().CoolDown());
    finger.Tap("Ability1/button");
    EXPECT_EQ(Ability().State(), State::Preview);
}

// The upper bound is left out: the abilities run are 1 to 9.
INSTANTIATE_TEST_SUITE_P(Abilities, EveryAbility, testing::Range(1, 10));

TEST_F(AbilityTest, ASecondTapCancelsWithNoCooldown) {
    Begin({AbilityType::RainBomb});
    finger.Tap("Ability1/button");
    Wait(0.3);
    finger.Tap("Ability1/button");
    Wait(0.3);
    EXPECT_EQ(Ability().State(), State::Inactive);
    EXPECT_EQ(Speed(), TimeScaleState::Normal);
    EXPECT_EQ(powers.Button().TotalSecondsLeft(), 0);
}

TEST_F(AbilityTest, AReleaseBesideTheBoardTakesTheAimBack) {
    Begin({AbilityType::RainBomb});
    // Finds the board's right border: the largest tile centre plus half a tile. With the last
    // centre at 3 the edge is 3.5, so a release at 4.2 is taken back, while one at 3.7 still
    // counts.
    float edge = 0;
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles())
        edge = std::max(edge, tile->Position().x + 0.5f);
    powers.Fire({edge + 0.7f, 0, powers.MidRoad().z});
    EXPECT_EQ(Ability().State(), State::Inactive);
    EXPECT_EQ(powers.Button().TotalSecondsLeft(), 0);
    EXPECT_EQ(Mode(), GameUIState::GamePlayState);
    // A release just past the border and one on the hall itself must both fire, so the refusal
    // above does not reach too far.
    for (const Vec3& point :
         {Vec3(edge + 0.2f, 0, powers.MidRoad().z), LevelManager::Instance()->MainHall()->Position()}) {
        powers.Fire(point);
        EXPECT_TRUE(Ability().IsActive());
        WaitForItsEnd();
        BattleDriver::Manager().ResetAbilitiesCooldown();
    }
}

TEST_F(AbilityTest, APinchWhileAimingOnlyZooms) {
    Begin({AbilityType::RainBomb});
    finger.Tap("Ability1/button");
    Wait(0.3);
    // Two fingers spread from 60 to 200 apart over a valid target. Lifting them must not count as
    // the release that fires, so the preview stays until the single tap below.
    finger.Pinch(Camera::Main()->WorldToScreenPoint(powers.MidRoad()), 60, 200);
    Wait(0.3);
    EXPECT_EQ(Ability().State(), State::Preview);
    finger.Tap(Camera::Main()->WorldToScreenPoint(powers.MidRoad()));
    Wait(0.3);
    EXPECT_TRUE(Ability().IsActive());
}

TEST_F(AbilityTest, PausingWhileAimingKeepsTheBattleStill) {
    Begin({AbilityType::RainBomb});
    finger.Tap("Ability1/button");
    // Pausing drops the aim, and that normally brings back normal speed. Here it must not, or the
    // battle would run on behind the pause screen.
    finger.Tap("Pause");
    Step(2);
    EXPECT_EQ(Ability().State(), State::Inactive);
    EXPECT_EQ(Time::Scale(), 0);

    finger.TapWhenReady("close");
    Wait(1);
    EXPECT_EQ(Speed(), TimeScaleState::Normal);
    EXPECT_EQ(Mode(), GameUIState::GamePlayState);
}

TEST_F(AbilityTest, RunningOutDoesNotDisturbTheOtherAim) {
    Begin({AbilityType::RainBomb, AbilityType::FrostFall});
    // The first ability is still running when the second is aimed. Its end must not reset the
    // speed and the UI mode, which now belong to the second aim.
    Fire();
    finger.Tap("Ability2/button");
    WaitForItsEnd();
    EXPECT_EQ(Ability(1).State(), State::Preview);
    EXPECT_EQ(Speed(), TimeScaleState::Slow);
    EXPECT_EQ(Mode(), GameUIState::SelectAbility);
}

TEST_F(AbilityTest, SelectingAgainEndsTheRunningUse) {
    Begin({AbilityType::RainBomb});
    Dummy();
    Fire();
    // Without the reset the button would still be cooling down. The first tap then selects the
    // ability anew and ends the running use, and the second drops the aim, so nothing may strike
    // after hits is cleared.
    BattleDriver::Manager().ResetAbilitiesCooldown();
    finger.Tap("Ability1/button");
    finger.Tap("Ability1/button");
    hits.clear();
    Wait(3);
    EXPECT_TRUE(hits.empty());
}

TEST_F(AbilityTest, BombRainStrikesEachSecondForTwiceItsDamage) {
    Begin({AbilityType::RainBomb});
    Dummy();
    Fire();
    Wait(5);
    // Compares number and size together: exactly three hits within the 5 seconds, each of double
    // damage.
    EXPECT_EQ(hits, std::vector<float>(3, 2 * Ability().Damage()));
}

TEST_F(AbilityTest, EarthAttackStuns) {
    Begin({AbilityType::EarthAttack});
    const Ref<BaseEnemy> enemy = Dummy();
    Fire();
    Wait(0.2);
    EXPECT_TRUE(enemy->IsStunned());
    EXPECT_EQ(hits, std::vector{Ability().Damage()});
}

TEST_F(AbilityTest, EachBoomBlastHasItsOwnBurn) {
    Begin({AbilityType::BoomBlast});
    Dummy();
    Fire();
    // The second blast starts while the first one's burn is still going, which is where a shared
    // burn would lose ticks.
    BattleDriver::Manager().ResetAbilitiesCooldown();
    Fire();
    Wait(6);
    EXPECT_EQ(std::ranges::count(hits, Ability().Damage()), 2);
    // Blast and burn hits are told apart by their damage. A burn ticks once less than its duration
    // rounded up: 3.5 seconds would give 4 - 1 = 3 ticks, so 6 for two blasts.
    EXPECT_EQ(std::ranges::count(hits, Ability().IgniteDamage()), 2 * (CeilToInt(Ability().IgniteDuration()) - 1));
}

TEST_F(AbilityTest, FrostFallTicksOnGameTime) {
    Begin({AbilityType::FrostFall});
    const Ref<BaseEnemy> enemy = Dummy();
    Fire();
    // Wait goes on while game time stands still, so an ability that counted real seconds would
    // strike here.
    Time::SetScale(0);
    Wait(3);
    EXPECT_TRUE(hits.empty());
    Time::SetScale(1);
    EXPECT_TRUE(WaitUntil([&] { return enemy->IsSlowed(); }, 1));
    WaitForItsEnd();
    // One tick for each FireRate seconds: a duration of 4 with a rate of 0.5 would mean 8 hits,
    // and 7 to 9 pass, since the first and last tick may fall on either side of the border.
    EXPECT_NEAR(std::ssize(hits), Ability().Duration() / Ability().FireRate(), 1);
}

TEST_F(AbilityTest, SleepMistPutsToSleepOnlyThoseItFallsOn) {
    Begin({AbilityType::SleepMist});
    const Ref<BaseEnemy> early = Dummy();
    Fire();
    // Arrives after the mist has fallen, and so must be slowed by it but not put to sleep.
    const Ref<BaseEnemy> late = Dummy();
    Step(2);
    EXPECT_TRUE(early->IsAsleep());
    EXPECT_FALSE(late->IsAsleep());
    EXPECT_TRUE(late->IsSlowed());
}

class SleepingAttacker : public AbilityTest, public testing::WithParamInterface<EnemyType> {};

TEST_P(SleepingAttacker, StopsHittingUntilTheMistsSleepEnds) {
    Begin({AbilityType::SleepMist});
    const Ref<BaseEnemy> enemy = Dummy(GetParam());
    // The fixture's own Dummy function hides the class of that name, hence the namespace. The
    // victim stands on the ground at the enemy's place and has health enough to be hit throughout.
    const auto victim = battle::Dummy::Place(WithY(enemy->GetTransform()->Position(), 0), 1e6f);
    victim->hurtbox->targetType = TargetType::Ground_Air;
    enemy->OverrideFireRate(0.5f);
    ASSERT_TRUE(WaitUntil([&] { return victim->Lost() > 0; }, 10));

    Fire();
    // Shots fired before the enemy fell asleep may still land. The loss is noted only after they
    // have, or they would look like attacks made in sleep.
    constexpr double kShotsInFlight = 0.7;
    Wait(kShotsInFlight);
    const float lost = victim->Lost();
    // The rest of the sleep is game time and Wait takes real time, hence the division. With 4
    // seconds left at scale 2 it waits 4 / 2 - 0.1 = 1.9, just short of waking.
    Wait((Ability().SleepDur() - Ability().TimeElapsed()) / Time::Scale() - 0.1);
    // Sleep does not move the enemy out of its attack state, so the unchanged loss is what shows
    // that it has stopped hitting.
    EXPECT_EQ(enemy->FSM()->CurrentType(), EnemyStateType::Attack);
    EXPECT_EQ(victim->Lost(), lost);
    EXPECT_TRUE(WaitUntil([&] { return victim->Lost() > lost; }, 3));
}

INSTANTIATE_TEST_SUITE_P(Abilities, SleepingAttacker, testing::Values(EnemyType::Infantry, EnemyType::Ranger));

TEST_F(AbilityTest, TheTutorialCanMoveTheBombRain) {
    Begin({AbilityType::RainBomb});
    powers.Aim(powers.MidRoad());
    tutorial::BossStep::ForceBombRain({2, 0, 3});
    // The step gives a point on the ground, and the ability must hover 0.5 above it.
    EXPECT_EQ(Ability().GetTransform()->Position(), Vec3(2, 0.5f, 3));
}

TEST_F(AbilityTest, CombatChargeBoostsATowerForItsDuration) {
    Begin({AbilityType::CombatCharge});
    const Ref<BaseTurret> tower = BattleDriver(*this).PlaceTower(TurretType::Cannon);
    const Ref<BaseWeapon> weapon = tower->GetComponentInChildren<BaseWeapon>();
    Wait(1);
    const float plain = weapon->Damage();
    powers.Fire(tower->GetTransform()->Position());
    // The ability's damage is used as a percentage here: 20 would raise the weapon's damage to 1.2
    // times the plain value.
    EXPECT_FLOAT_EQ(weapon->Damage(), plain * (1 + Ability().Damage() / 100));
    Wait(Ability().Duration() + 1);
    // Compared exactly, so the boost must leave no rounding error behind.
    EXPECT_EQ(weapon->Damage(), plain);
}

TEST_F(AbilityTest, ElectricCellsOutlastAnUpgradeAndGrowWithIt) {
    Begin({AbilityType::ElectricalPath});
    Dummy();
    const auto liveCells = [] { return std::ssize(Ability().GetComponentsInChildren<ElectricalAoe>()); };
    Fire();
    // The number of cells before the upgrades. The running use must keep it through both of them,
    // and only the next use has one cell more.
    const int before = Ability().GridImpact();
    Ability().DoUpgrade();
    Ability().DoUpgrade();
    EXPECT_EQ(liveCells(), before);
    WaitForItsEnd();
    EXPECT_FALSE(hits.empty());
    EXPECT_EQ(liveCells(), 0);

    BattleDriver::Manager().ResetAbilitiesCooldown();
    Fire();
    EXPECT_EQ(liveCells(), before + 1);
}

TEST_F(AbilityTest, TheWallHoldsEnemiesUntilItBreaks) {
    Begin({AbilityType::Shield});
    Fire();
    const Ref<WallAbility> wall = Ability().GetComponent<WallAbility>();
    const Ref<Health> health = wall->GetComponent<Health>();
    // Comes down the road after the wall is up. Its large health keeps it alive until it has
    // reached the wall and struck it.
    const Ref<BaseEnemy> enemy = powers.EnemyOnRoad(EnemyType::Infantry, 4);
    enemy->GetHurtBox()->Health()->Init(1e6f);
    ASSERT_TRUE(WaitUntil([&] { return health->GetCurrentHealth() < wall->Health(); }, 8));
    EXPECT_EQ(enemy->Target(), wall->GetTransform());

    // The wall's full health as damage is enough to break it, whatever the enemy has already taken
    // off.
    wall->TakeDamage({wall->Health(), ClassType::None, false, {}});
    EXPECT_TRUE(wall->IsDead());
    const Vec3 heldAt = enemy->GetTransform()->Position();
    EXPECT_TRUE(WaitUntil([&] { return Distance(enemy->GetTransform()->Position(), heldAt) > 0.5f; }, 5));

    // The next use must raise the same wall object again, alive and with full health, since the
    // references taken above are still used.
    BattleDriver::Manager().ResetAbilitiesCooldown();
    Fire();
    EXPECT_FALSE(wall->IsDead());
    EXPECT_EQ(health->GetCurrentHealth(), wall->Health());
}

TEST_F(AbilityTest, TroopsAnswerTheCallOnEachCellOfALaidRoad) {
    Begin({AbilityType::TroopCalls});
    BattleDriver driver(*this);
    driver.Hold("LongCorner");
    ASSERT_TRUE(driver.Confirm());
    Wait(2);
    // Walks over the cells of the newly laid piece, corner included. The ability may settle at
    // most 0.3 from the cell aimed at, measured on the ground.
    for (const Ref<Transform>& cell : PathManager::Instance()->Paths()[0].road.back()->RoadObjects()) {
        BattleDriver::Manager().ResetAbilitiesCooldown();
        powers.Fire(cell->Position());
        EXPECT_LT(DistanceXZ(Ability().GetTransform()->Position(), cell->Position()), 0.3f);
        WaitForItsEnd();
    }
}

TEST_F(AbilityTest, CalledTroopsStayThroughUpgradesAndAllComeBack) {
    Begin({AbilityType::TroopCalls});
    // Asks anew at each call, because upgrades and uses change which troops exist.
    const auto squad = [] { return Ability().GetComponentsInChildren<GarrisonTroop>(); };
    EXPECT_TRUE(squad().empty());
    Dummy();
    Fire();
    EXPECT_TRUE(WaitUntil([this] { return !hits.empty(); }, 5));
    WaitForItsEnd();
    Ability().DoUpgrade();
    Ability().DoUpgrade();
    // Two upgrades have not added a troop yet, but those already there must deal the upgraded
    // damage.
    ASSERT_EQ(squad().size(), 2u);
    EXPECT_EQ(squad()[0]->Damage(), Ability().Damage());

    squad()[0]->TakeDamage({1e6f, ClassType::None, false, {}});
    Wait(3);
    BattleDriver::Manager().ResetAbilitiesCooldown();
    Fire();
    // One of the two was killed. The next call must bring him back and add the troop earned by the
    // upgrades, which makes three.
    ASSERT_EQ(squad().size(), 3u);
    EXPECT_TRUE(std::ranges::none_of(squad(), [](const auto& troop) { return troop->IsDead(); }));
}

} // namespace
} // namespace battle
