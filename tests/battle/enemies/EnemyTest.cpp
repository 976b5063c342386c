/*
 * Tests ordinary enemies in the arena: their way to the hall, their reaction to effects, how their
 * deaths are counted, and the habits of particular kinds. Enemies are pooled, so a removed unit
 * comes back as the same object on the next spawn of its type, and several tests load a unit with
 * state to prove that its next life starts without it. A kill is recorded in kills and TotalKill,
 * whereas InstantDieForReal removes a unit without reporting it.
 */
#include "Arena.h"
#include "battle/enemies/movement/IgniteStatus.h"
#include "battle/enemies/units/kinds/ChickenEnemy.h"
#include "battle/enemies/units/states/EnemyStateMachine.h"
#include "battle/enemies/visuals/EnemySkinManager.h"
#include "battle/enemies/visuals/EnemyVfxController.h"
#include "engine/animation/Animator.h"
#include "engine/render/model/MeshRenderer.h"

namespace battle {
namespace {

using enum EnemyType;

class EnemyTest : public Arena {};
class EveryEnemyTest : public Arena, public testing::WithParamInterface<EnemyType> {};

TEST_P(EveryEnemyTest, FightsItsWayToTheHallOnEitherPath) {
    for (const int path : {1, 2}) {
        SCOPED_TRACE(path);
        const auto blocker = Block(path);
        // 3 - path names the other road, 2 for 1 and 1 for 2. What stands there must stay
        // unharmed.
        const auto bystander = Block(3 - path);
        const auto enemy = Spawn(GetParam(), path);
        ASSERT_TRUE(WaitUntil([&] { return blocker->Lost() > 0; }));
        blocker->Owner()->Destroy();
        // A Demolisher is used up by exploding at the blocker, so a second one has to go on to the
        // hall.
        const auto next = GetParam() == Demolisher ? Spawn(Demolisher, path) : enemy;
        EXPECT_TRUE(WaitForHallDamage());
        EXPECT_EQ(bystander->Lost(), 0);
        bystander->Owner()->Destroy();
        next->InstantDieForReal();
        Wait(1);
    }
}

TEST_P(EveryEnemyTest, SuffersEffectsPaysOnceAndComesBackClean) {
    // High level, epic rank and experience are all traits that must be gone after the respawn.
    const auto enemy = Spawn(GetParam(), 1, 25, true);
    enemy->AssignXp(1);
    ExpectEffectsToWork(*enemy);
    // These effects last 60 seconds, far longer than the test, so whatever the respawn fails to
    // clear is still there to be seen.
    enemy->ApplyVisualEffect(EnemyVfxType::Freeze, 60);
    enemy->GetComponent<IgniteStatus>()->Apply(enemy, 1, 60, 0, ClassType::None);
    enemy->Mover()->SlowDown(50, 60);
    enemy->Sleep(60);
    enemy->StartTaunting();
    Wait(0.2);
    const int id = enemy->GetCharacterId();
    Kill(*enemy);
    // A second death must not pay again: one name and one kill are expected.
    enemy->Die();
    ASSERT_TRUE(WaitUntil([&] { return !enemy->IsActive(); }));
    EXPECT_THAT(kills, testing::ElementsAre(EnumName(GetParam())));
    EXPECT_EQ(Field().TotalKill(), 1);
    // A killed Hoverbike leaves two riders behind, so its field is not empty and the event for an
    // empty field stays away.
    EXPECT_EQ(Field().ActiveEnemies().size(), GetParam() == Hoverbike ? 2u : 0u);
    EXPECT_EQ(emptyFields, GetParam() == Hoverbike ? 0 : 1);

    // Getting the same object back shows that the pool reused it, without which the checks below
    // would prove nothing.
    ASSERT_EQ(Spawn(GetParam(), 2), enemy);
    EXPECT_EQ(enemy->GetCharacterId(), id);
    EXPECT_EQ(enemy->GetComponentInChildren<MeshRenderer>()->flash, 0);
    const Vec3 start = enemy->GetTransform()->Position();
    // 2.4 game seconds at double speed, long enough for a leftover burn to tick and spoil the full
    // health expected below.
    Wait(1.2);
    EXPECT_FALSE(enemy->IsDead() || enemy->IsEpic() || enemy->IsAsleep() || enemy->IsSlowed());
    EXPECT_EQ(enemy->XP(), 0);
    EXPECT_EQ(enemy->CurrentHealth(), enemy->MaxHealth());
    EXPECT_FALSE(enemy->VfxController()->IsShowing(EnemyVfxType::Freeze));
    EXPECT_FALSE(enemy->VfxController()->IsShowing(EnemyVfxType::Ignite));
    EXPECT_EQ(enemy->Animator()->CurrentState(), "Walk");
    EXPECT_FALSE(enemy->Animator()->unscaledTime);
    EXPECT_GT(Distance(start, enemy->GetTransform()->Position()), 0.2f);
    EXPECT_TRUE(enemy->Owner()->Find("death")) << "the death puff has come home";
}

TEST_P(EveryEnemyTest, DealsNothingWhileAsleepAndFightsAgainAfterASilentRemoval) {
    // Leaves a used unit in the pool for the next spawn, without a kill or an event for an empty
    // field.
    Spawn(GetParam())->InstantDieForReal();
    EXPECT_THAT(kills, testing::IsEmpty());
    EXPECT_EQ(emptyFields, 0);

    const auto blocker = Block(1);
    const auto enemy = Spawn(GetParam());
    enemy->Sleep(15);
    // Half a second before waking. The enemy has walked up to the blocker and entered its attack
    // state in its sleep, but must not have hurt it yet.
    Wait(14.5 / Time::Scale());
    EXPECT_EQ(enemy->FSM()->CurrentType(), EnemyStateType::Attack);
    EXPECT_EQ(blocker->Lost(), 0);
    EXPECT_TRUE(WaitUntil([&] { return blocker->Lost() > 0; }));
}

INSTANTIATE_TEST_SUITE_P(, EveryEnemyTest,
                         testing::Values(Infantry, AirStriker, Ranger, FireBlaster, LaserDrone, HeavyInfantry,
                                         HeavyBomber, Hoverbike, Demolisher, Chicken, Hammerlord),
                         [](const auto& info) { return EnumName(info.param); });

TEST_F(EnemyTest, ABomberDropsOneBombForEachSwingOfItsWings) {
    const auto blocker = Block(1);
    const auto bomber = Spawn(HeavyBomber);
    ASSERT_TRUE(WaitUntil([&] { return blocker->Lost() > 0; }));
    const float before = blocker->Lost();
    // FireRate serves as the number of seconds between attacks, so this spans ten of them. One
    // bomb more or less is allowed for where the window begins.
    Wait(10 * bomber->FireRate() / Time::Scale());
    const float bombs = (blocker->Lost() - before) / bomber->GetStatOfType(StatTypes::Damage).statValue;
    EXPECT_NEAR(bombs, 10, 1);
}

TEST_F(EnemyTest, ASlowedEnemyWalksPastWhatWouldBlockIt) {
    const auto blocker = Block(1);
    // A slow of 1 percent hardly changes the pace; it is being slowed at all that lets the enemy
    // pass. The 12 seconds cover the way past the blocker.
    Spawn(Infantry)->Mover()->SlowDown(1, 12);
    EXPECT_TRUE(WaitForHallDamage());
    EXPECT_EQ(blocker->Lost(), 0);
}

TEST_F(EnemyTest, FliersPassOverWhatStandsOnTheGround) {
    const auto blocker = Block(1, TargetType::Ground);
    for (const EnemyType type : {AirStriker, LaserDrone, HeavyBomber}) {
        const auto flier = Spawn(type);
        EXPECT_TRUE(WaitForHallDamage()) << EnumName(type);
        // Removed before the next one comes, so that damage to the hall can be credited to the
        // flier under test.
        flier->InstantDieForReal();
        Wait(1);
    }
    EXPECT_EQ(blocker->Lost(), 0);
}

TEST_F(EnemyTest, AStunnedEnemyIgnoresAnotherStunAndItsDamage) {
    const auto enemy = Spawn(Infantry);
    enemy->Stun(2, 5);
    // Ignored as a whole: the loss stays at 5 instead of 10, and the enemy walks again after 2.2
    // seconds rather than 60.
    enemy->Stun(60, 5);
    Step();
    EXPECT_EQ(enemy->FSM()->CurrentType(), EnemyStateType::Stun);
    EXPECT_FLOAT_EQ(enemy->MaxHealth() - enemy->CurrentHealth(), 5);
    Wait(2.2 / Time::Scale());
    EXPECT_EQ(enemy->FSM()->CurrentType(), EnemyStateType::Walk);
}

TEST_F(EnemyTest, SpawnsAlternateBetweenTheLanes) {
    // Held by reference, since a copy would leave the configuration used for spawning unchanged.
    EnemyConfig& config = AppData::Instance()->enemyResources->enemyConfig;
    config.useRandomSpawnPoints = false;
    const Vec3 first = Spawn(Infantry)->GetTransform()->Position();
    const Vec3 second = Spawn(Infantry)->GetTransform()->Position();
    // The lanes lie at the smallest and the largest offset, so they are that difference apart, and
    // the third spawn is back on the first lane.
    EXPECT_NEAR(Distance(first, second), config.maxSpawnOffset - config.minSpawnOffset, 1e-4f);
    EXPECT_EQ(Spawn(Infantry)->GetTransform()->Position(), first);
}

TEST_F(EnemyTest, ADemolisherExplodesOnceAndPaysAsAKill) {
    const auto blocker = Block(1);
    const auto enemy = Spawn(Demolisher);
    ASSERT_TRUE(WaitUntil([&] { return !enemy->IsActive(); }));
    // The explosion is detached from the enemy while it plays and is its child again a second
    // later, ready for the next life.
    EXPECT_FALSE(enemy->Owner()->Find("explosion"));
    Wait(1);
    EXPECT_TRUE(enemy->Owner()->Find("explosion"));
    // Exactly one dose of damage, and the self-inflicted end still counts as a kill.
    EXPECT_FLOAT_EQ(blocker->Lost(), enemy->GetStatOfType(StatTypes::Damage).statValue);
    EXPECT_EQ(Field().TotalKill(), 1);
}

TEST_F(EnemyTest, ABikesRidersGoOnAlongItsPathWithoutExperience) {
    const auto veteran = Spawn(Infantry);
    // Puts an Infantry with experience into the pool, so that a rider reusing it would betray a
    // missing reset.
    veteran->AssignXp(9);
    veteran->InstantDieForReal();
    const auto bike = Spawn(Hoverbike, 2, 3);
    Wait(1);
    Kill(*bike);
    ASSERT_EQ(Field().ActiveEnemies().size(), 3u);
    // Right after the kill the bike is still first in the list, so it is skipped and the two
    // riders remain.
    for (const auto& rider : std::span(Field().ActiveEnemies()).subspan(1)) {
        EXPECT_EQ(std::tuple(rider->EnemyType(), rider->Level(), rider->SpawnPoint()), std::tuple(Infantry, 3, 2));
        EXPECT_EQ(rider->XP(), 0);
        // Riders carry on from the path point the bike had reached instead of starting at the
        // beginning.
        EXPECT_EQ(rider->Mover()->IndexOfPath(), bike->Mover()->IndexOfPath());
    }
    EXPECT_TRUE(WaitForHallDamage());
}

TEST_F(EnemyTest, AChickenCanTakeToTheAirAndIsBackOnTheGroundInItsNextLife) {
    const auto chicken = Spawn(Chicken).As<ChickenEnemy>();
    chicken->SetMover(chicken->AirMover());
    // Initialising again with the same data makes the hurtbox follow the new mover, so the chicken
    // now counts as an air target.
    chicken->Init(chicken->Data());
    EXPECT_EQ(chicken->GetHurtBox()->targetType, TargetType::Air);
    EXPECT_TRUE(WaitForHallDamage());
    chicken->InstantDieForReal();
    ASSERT_EQ(Spawn(Chicken), chicken);
    EXPECT_EQ(chicken->GetHurtBox()->targetType, TargetType::Ground);
    EXPECT_EQ(chicken->MaxHealth(), 100);
}

TEST_F(EnemyTest, AWaveIsClearedByItsLastUnitHoweverItLeaves) {
    std::vector<int> cleared;
    EnemyManager::OnWaveEliminated().Subscribe(&Field(), [&](int wave) { cleared.push_back(wave); });
    const auto enemy = Spawn(Infantry);
    const auto boss = SpawnBoss(BossType::Havoc);
    // The boss still stands, so the death of the enemy must not clear the wave.
    Kill(*enemy);
    Wait(1);
    EXPECT_THAT(cleared, testing::IsEmpty());
    // Leaving without a kill still clears the wave, at once and with number 0, but adds no name
    // and reports no empty field.
    boss->RemoveSilently();
    EXPECT_THAT(cleared, testing::ElementsAre(0));
    EXPECT_THAT(kills, testing::ElementsAre("Infantry"));
    EXPECT_EQ(emptyFields, 0);
}

} // namespace
} // namespace battle
