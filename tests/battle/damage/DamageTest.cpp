/*
 * Exercises the damage code on dummies with known health: class scaling, health and regeneration,
 * distances along a road, the searches that find hurtboxes, delayed and automatic hitboxes, and
 * burning. A hit is sent either straight to a dummy or through a hitbox that picks its targets,
 * and the result is read back as lost health or a count of deaths. Timed behaviour is checked just
 * before and just after it is due, so the waits in a test add up and their order matters.
 */
#include "battle/damage/CalculateDamage.h"
#include "battle/damage/Hitbox.h"
#include "battle/damage/TilePathDistance.h"
#include "battle/enemies/Dummy.h"
#include "battle/enemies/movement/IgniteStatus.h"
#include "support/EngineTest.h"

namespace battle {
namespace {

const std::vector<Vec3> kStraight{{0, 0, 0}, {10, 0, 0}};

DamageDto Hit(float amount, ClassType source = ClassType::None) {
    return {amount, source, false, {}};
}

class DamageTest : public support::EngineTest {
protected:
    Ref<Hitbox> MakeHitbox(float reach, const std::string& attributes = "") {
        // Automatic fire is off, so nothing strikes until a test asks for it; extra attributes are
        // spliced into the markup. The Init call gives 10 damage per hit, the given reach and one
        // second between automatic strikes.
        const auto object = Build("<Object><Hitbox hurtboxLayer='Ally' autoFire='false' " + attributes + "/></Object>");
        object->GetComponent<Hitbox>()->Init(10, reach, 1);
        return object->GetComponent<Hitbox>();
    }
};

TEST_F(DamageTest, ClassAdvantageScalesAllButTrueDamage) {
    using enum ClassType;
    // A blow of 100 becomes 120 against the class it beats, 80 the other way round, and stays 100
    // for equal, neutral or missing classes.
    const std::tuple<ClassType, ClassType, float> cases[] = {
        {Vanguard, Swift, 120}, {Swift, Elemental, 120}, {Elemental, Vanguard, 120}, {Swift, Vanguard, 80},
        {Swift, Swift, 100},    {Utility, Swift, 100},   {Vanguard, None, 100}};
    for (const auto& [source, target, lost] : cases) {
        const auto dummy = Dummy::Place({}, 1000);
        dummy->classType = target;
        DamageDto hit = Hit(100, source);
        dummy->TakeDamage(hit);
        EXPECT_FLOAT_EQ(dummy->Lost(), lost);
        // The same hit sent again as true damage must add exactly 100, whatever the first one was
        // scaled to.
        hit.IsTrueDamage = true;
        dummy->TakeDamage(hit);
        EXPECT_FLOAT_EQ(dummy->Lost(), lost + 100);
    }
    EXPECT_FALSE(CalculateDamage::ApplyCritical(10, 0).isCrit);
    EXPECT_EQ(CalculateDamage::ApplyCritical(10, 150).damage, 20);
}

TEST_F(DamageTest, AKillingHitReportsWhatItRemovedAndKillsOnce) {
    const auto dummy = Dummy::Place({}, 30);
    std::vector<DamageResolvedEvent> resolved;
    Health::OnDamageResolved().Subscribe(dummy.Get(), [&](const DamageResolvedEvent& hit) { resolved.push_back(hit); });
    // The empty hit must publish no event. The first 50 kills, so the second 50 and the explicit
    // zero must add neither an event nor a death.
    dummy->TakeDamage(Hit(0));
    dummy->TakeDamage(Hit(50));
    dummy->TakeDamage(Hit(50));
    dummy->health->SetCurrentHealth(0);
    ASSERT_EQ(resolved.size(), 1u);
    // FinalDamage keeps the full size of the blow, while ActualDamage is cut to the 30 health that
    // was left.
    EXPECT_EQ(resolved[0].FinalDamage, 50);
    EXPECT_EQ(resolved[0].ActualDamage, 30);
    EXPECT_EQ(dummy->deaths, 1);
}

TEST_F(DamageTest, RegenerationIsSilentAndEndsAtFullHealth) {
    const auto dummy = Dummy::Place({}, 100);
    dummy->TakeDamage(Hit(60));
    // Raising the maximum keeps the proportion: 40 of 100 becomes 80 of 200.
    dummy->health->ForceSetMaxHealth(200);
    EXPECT_FLOAT_EQ(dummy->health->GetCurrentHealth(), 80);
    // Subscribed after the hit and the new maximum, so that a failure can come from regeneration
    // alone.
    dummy->health->OnHealthChanged.Subscribe(dummy.Get(), [] { ADD_FAILURE(); });
    // Heals 70 once a second: 80 grows to 150, leaving 50 lost, and the next tick stops at 200
    // instead of reaching 220.
    dummy->health->SetHealActive(true, 70);
    Wait(1.1);
    EXPECT_FLOAT_EQ(dummy->Lost(), 50);
    Wait(1);
    EXPECT_EQ(dummy->Lost(), 0);
}

TEST_F(DamageTest, PathDistanceCountsTheWayOffTheRoadAndNothingBehind) {
    // 1.5 along the road plus 1 sideways makes 2.5. A point behind the start is infinitely far for
    // the forward measure, while Calculate gives its plain 0.5.
    EXPECT_FLOAT_EQ(TilePathDistance::CalculateForward(kStraight, {2, 0, 0}, {3.5f, 0, 1}), 2.5f);
    EXPECT_TRUE(std::isinf(TilePathDistance::CalculateForward(kStraight, {2, 0, 0}, {1.5f, 0, 0})));
    EXPECT_FLOAT_EQ(TilePathDistance::Calculate(kStraight, {2, 0, 0}, {1.5f, 0, 0}), 0.5f);
    // 8 remain along the road and 0.5 is sideways; the height of 5 does not count.
    EXPECT_FLOAT_EQ(TilePathDistance::CalculateToPathEnd(kStraight, {2, 5, 0.5f}), 8.5f);
}

TEST_F(DamageTest, APathAttackHitsTheNearestAheadOrAllOfThem) {
    // The farther dummy is placed first, so picking by order of creation instead of distance would
    // fail.
    const auto far = Dummy::Place({3.5f, 0, 0}, 100);
    const auto near = Dummy::Place({3, 0, 0}, 100);
    const auto behind = Dummy::Place({1.5f, 0, 0}, 100);
    const auto comrade = Dummy::Place({2.5f, 0, 0}, 100, "Enemy");
    // Flier and comrade both stand closer than the nearest valid target, so a missing layer or
    // target type check would show up as damage on them.
    const auto flier = Dummy::Place({2.5f, 0, 0}, 100);
    flier->hurtbox->targetType = TargetType::Air;
    const auto hitbox = MakeHitbox(2);
    // The single attack takes 10 from the nearest; the area attack then takes 10 from both ahead,
    // giving 20 and 10.
    hitbox->ForceTileAttack(kStraight, {2, 0, 0}, 0);
    hitbox->SetIsAreaAttacker(true);
    hitbox->ForceTileAttack(kStraight, {2, 0, 0}, 0);
    EXPECT_EQ(near->Lost(), 20);
    EXPECT_EQ(far->Lost(), 10);
    EXPECT_EQ(behind->Lost() + comrade->Lost() + flier->Lost(), 0);
}

TEST_F(DamageTest, TheTileRegistryFollowsMovesAndDropsWhatCannotBeTargeted) {
    const auto dummy = Dummy::Place({2, 0, 3}, 100);
    const auto hitbox = MakeHitbox(0);
    dummy->GetTransform()->SetPosition({3, 0, 3});
    // The registry picks up the move on the next step, whereas losing targetability below takes
    // effect without one.
    Step();
    EXPECT_TRUE(hitbox->GetNearTargetsByTileRadius({2, 0, 3}).empty());
    EXPECT_EQ(hitbox->GetNearTargetsByTileRadius({3, 0, 3}).size(), 1u);
    dummy->hurtbox->SetTargetable(false);
    EXPECT_TRUE(hitbox->GetNearTargetsByTileRadius({3, 0, 3}).empty());
    EXPECT_TRUE(Hurtbox::AllHurtBoxes().empty());
}

TEST_F(DamageTest, ASearchEndsWhateverItsRangeAndPlace) {
    Dummy::Place({2, 0, 3}, 100);
    std::vector<Ref<Hurtbox>> found;
    // The huge range must not turn into an endless walk over cells. The vector is refilled by each
    // search, not appended to, which is why the size stays 1 and ends at 0.
    Hurtbox::CollectNear({}, 1e6f, found, LayerMask::Everything());
    EXPECT_EQ(found.size(), 1u);
    Hurtbox::CollectInTileRange({}, 1e6f, found);
    EXPECT_EQ(found.size(), 1u);
    // 3e9 does not fit into a 32-bit integer, so a cell index computed carelessly from it would
    // overflow.
    Hurtbox::CollectNear(Vec3(3e9f), 1, found, LayerMask::Everything());
    EXPECT_TRUE(found.empty());
}

TEST_F(DamageTest, ADelayedBlowFollowsItsTargetButNotIntoItsNextLife) {
    const auto runner = Dummy::Place({1, 0, 0}, 100);
    const auto pooled = Dummy::Place({1, 0, 0}, 100);
    // An area attack, so both dummies are chosen at launch; the blow lands half a second later.
    MakeHitbox(2, "dmgDelay='.5' isAreaAttacker='true'")->ForceTileAttack(kStraight, {}, 0);
    // Far outside the reach of 2 by the time the blow lands, which must not matter.
    runner->GetTransform()->SetPosition({9, 0, 0});
    // Switching off and on is what reuse from a pool looks like, and it has to cancel the pending
    // blow.
    pooled->SetActive(false);
    pooled->SetActive(true);
    Wait(0.4);
    EXPECT_EQ(runner->Lost(), 0);
    Wait(0.2);
    EXPECT_EQ(runner->Lost(), 10);
    EXPECT_EQ(pooled->Lost(), 0);
}

TEST_F(DamageTest, AnAutomaticHitboxStrikesTheNearestAtOnceAndThenOnItsTimer) {
    const auto far = Dummy::Place({0.9f, 0, 0}, 100);
    const auto near = Dummy::Place({0.5f, 0, 0}, 20);
    // Strikes fall at about 0, 1 and 2 seconds: two kill the near dummy with its 20 health, and
    // the third goes to the far one.
    MakeHitbox(1)->SetAutoFire(true);
    Wait(2.5);
    EXPECT_EQ(near->deaths, 1);
    EXPECT_EQ(far->Lost(), 10);
}

TEST_F(DamageTest, ABurnTicksOnceASecondAndIsRenewedWithoutLosingItsRhythm) {
    const auto dummy = Dummy::Place({}, 1000);
    const auto burn = dummy->Owner()->AddComponent<IgniteStatus>();
    burn->Apply(dummy, 10, 3, 0, ClassType::None);
    Wait(5);
    EXPECT_EQ(dummy->Lost(), 30);
    EXPECT_FALSE(burn->IsBurning());

    burn->Apply(dummy, 10, 3, 0, ClassType::None);
    Wait(2.5);
    // The first burn has ticked twice, for 20. Renewed at 2.5 seconds it lasts until 5.25, and the
    // old rhythm gives ticks at 3, 4 and 5, for 300. A restarted rhythm would tick at 3.5 and 4.5
    // and give just 200.
    burn->Apply(dummy, 100, 2.75f, 0, ClassType::None);
    Wait(5);
    EXPECT_EQ(dummy->Lost(), 30 + 20 + 300);
}

} // namespace
} // namespace battle
