/*
 * Tests how units look, on small objects built from markup without a battle: animation timing,
 * wings, wheels, hit flashes, trails and a few decorative components. A test typically sets a
 * component going, lets some frames or seconds pass and reads the visible result, such as a
 * rotation, a flash value or the name of the animator state. Several waits bracket a moment,
 * checking just before and just after something is due.
 */
#include "battle/enemies/animation/ClipEnemyAnimatorController.h"
#include "battle/enemies/animation/FlyingWingTweenAnimator.h"
#include "battle/enemies/animation/WheelRotator.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/enemies/units/kinds/HoverBikeSkinBinding.h"
#include "battle/enemies/visuals/CharacterDamageTexture.h"
#include "battle/enemies/visuals/CharacterShaderID.h"
#include "battle/enemies/visuals/SmallVisuals.h"
#include "battle/enemies/visuals/VirtualGridTrail.h"
#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/model/MeshRenderer.h"
#include "support/EngineTest.h"

namespace battle {
namespace {

class UnitLooksTest : public support::EngineTest {};

TEST_F(UnitLooksTest, AnAttackIsFittedToItsIntervalAndHitsOnEveryPass) {
    const auto unit = Build("<Use template='looks/enemies/Infantry'><ClipEnemyAnimatorController/></Use>");
    const auto controller = unit->GetComponent<BaseAnimatorController>();
    const auto animator = unit->GetComponent<Animator>();
    controller->SetAnimator(animator);
    int hits = 0;
    // The hit falls between 0.25 and 0.4 seconds into a pass of 0.6. Later passes add 0.6 and 1.2,
    // so three hits have happened by 1.6 seconds.
    controller->PlayAttack(AnimationType::Attack, 0.6f, [&] { ++hits; });
    Wait(0.25);
    EXPECT_EQ(hits, 0);
    Wait(1.35);
    EXPECT_EQ(hits, 3);

    for (int i = 0; i < 18; ++i) {
        controller->PlayAnimationWithCrossFade(AnimationType::Walk, 0.3f);
        Step();
    }
    EXPECT_GT(animator->NormalizedTime(), 0.4f) << "asking again must not restart it";
    // Playback is speed divided by the reference of 2, kept between 0.2 and 3: 1 gives 0.5, 8
    // would give 4 and is cut to 3, and 0 is raised to 0.2.
    for (const auto& [speed, playback] : {std::pair{1.0f, 0.5f}, {8.0f, 3.0f}, {0.0f, 0.2f}})
        EXPECT_FLOAT_EQ(controller->GetSyncedPlaybackSpeed(AnimationType::Walk, speed, 2, nullptr), playback);
}

TEST_F(UnitLooksTest, StateBehavioursFollowTheMover) {
    const auto unit =
        Build("<Use template='looks/enemies/Infantry'><SimpleMover/><EnemyWalkBH/><EnemyAttackBH/></Use>");
    const auto animator = unit->GetComponent<Animator>();
    // Starts from Walk so that stopping the mover has a state to leave; starting it again must
    // lead back.
    animator->Play("Walk");
    unit->GetComponent<BaseMover>()->StopMoving();
    Step(2);
    EXPECT_EQ(animator->CurrentState(), "Attack");
    unit->GetComponent<BaseMover>()->StartMoving();
    Step(2);
    EXPECT_EQ(animator->CurrentState(), "Walk");
}

TEST_F(UnitLooksTest, AHitHoldsAndFadesOnTheModelsOfItsIdAlone) {
    // Creates the shared instance that the hits below are registered with.
    Build("<Object><CharacterDamageTexture/></Object>");
    const auto unit = Build("<Use template='looks/enemies/Infantry'><CharacterShaderID/></Use>");
    const auto id = unit->GetComponent<CharacterShaderID>();
    const auto body = unit->Find("Body")->GetComponent<MeshRenderer>();
    // Forgets the warnings from building, so that a hit before Init, when no id has been given,
    // can be shown to pass silently.
    warnings.clear();
    id->TakeDamage();
    EXPECT_THAT(warnings, testing::IsEmpty());
    id->Init(255);
    id->DebugRendererID();
    EXPECT_THAT(infos, testing::Contains(testing::HasSubstr("/ Body ID stored = 255")));
    // The neighbouring id is hit first, and the body must stay dark.
    CharacterDamageTexture::Instance()->Hit(254);
    Step();
    EXPECT_EQ(body->flash, 0);
    id->TakeDamage();
    // The flash holds at full strength at 0.2 seconds, is about halfway down at 0.38 and gone by
    // 0.58.
    Wait(0.2);
    EXPECT_EQ(body->flash, 1);
    Wait(0.18);
    EXPECT_NEAR(body->flash, 0.5f, 0.15f);
    Wait(0.2);
    EXPECT_EQ(body->flash, 0);
}

TEST_F(UnitLooksTest, WingsCallBackAtTheHeightAndAtTheEndOfASwing) {
    const auto wings = Prefab("enemies/skins/HeavyBomber").Instantiate<FlyingWingTweenAnimator>();
    std::string calls;
    // Both callbacks write to one string, so a wrong order or a repeated call would show as well
    // as a missing one.
    wings->PlayAttackAnimation([&] { calls += "hit "; }, [&] { calls += "done"; });
    Wait(0.2);
    EXPECT_EQ(calls, "hit ");
    Wait(0.25);
    EXPECT_EQ(calls, "hit done");
}

TEST_F(UnitLooksTest, AStoppedWheelStaysAndADisabledOneReturns) {
    const auto wheel = Build("<Object><WheelRotator rotationSpeed='-90'/></Object>")->GetComponent<WheelRotator>();
    Wait(0.5);
    wheel->Stop();
    Wait(0.5);
    // Half a second at -90 degrees per second gives -45, which reads as 315. The second half
    // second must add nothing after Stop.
    EXPECT_NEAR(wheel->GetTransform()->LocalEulerAngles().x, 315, 2);
    wheel->SetEnabled(false);
    // Unlike stopping, disabling puts the wheel back to its unrotated pose.
    EXPECT_NEAR(Angle(wheel->GetTransform()->LocalRotation(), kNoRotation), 0, 0.1f);
}

TEST_F(UnitLooksTest, ABikeSkinWithoutABindingIsReadByItsNames) {
    const auto skin = Build(R"(<Object>
        <Object name="rearGunner"><Animator/></Object><Object name="Driver"><Animator/></Object>
        <Object name="Spare"><WheelRotator/></Object><Object name="FrontWheel"><WheelRotator/></Object>
      </Object>)");
    // Names are matched without regard to case, so rearGunner is the rear. Driver and Spare match
    // neither word and fill the place left over. The rear gunner comes first in the markup, so
    // going by order alone would fail.
    const HoverBikeParts parts = HoverBikeSkinBinding::Resolve(*skin, "Front", "Rear");
    EXPECT_EQ(parts.frontRiderAnimator->Owner()->Name(), "Driver");
    EXPECT_EQ(parts.rearAttackerAnimator->Owner()->Name(), "rearGunner");
    EXPECT_EQ(parts.frontWheel->Owner()->Name(), "FrontWheel");
    EXPECT_EQ(parts.rearWheel->Owner()->Name(), "Spare");
}

TEST_F(UnitLooksTest, ATrailMarksTheCellsThatWereLeftForARealSecond) {
    const auto object = Build("<Object><VirtualGridTrail trailTemplate='bosses/effects/Crater'/></Object>");
    const auto trail = object->GetComponent<VirtualGridTrail>();
    Step();
    // Listed are position, expected cell and number of marks. Coordinates go to the nearest cell,
    // and exact halves go down: 2.5 becomes 2 and 1.5 becomes 1, while 0.9 becomes 1.
    const std::tuple<Vec3, Vec2i, int> moves[] = {
        {{2.5f, 0, 0}, {2, 0}, 2}, {{3, 0, 0.9f}, {3, 1}, 3}, {{4, 0, 1.5f}, {4, 1}, 3}};
    for (const auto& [position, cell, marks] : moves) {
        object->GetTransform()->SetPosition(position);
        Step();
        EXPECT_EQ(trail->CurrentCell(), cell);
        EXPECT_EQ(trail->MarkCount(), marks);
    }
    // Game time stands still, yet the marks must fade, so their lifetime runs on real time.
    Time::SetScale(0);
    Wait(1.1);
    EXPECT_EQ(trail->MarkCount(), 0);
}

TEST_F(UnitLooksTest, SmallVisualsFollowTheirSettings) {
    const auto object = Build(R"(<Object>
        <Animator initial="Rest"><Clip name="Rest" length="1"/><Clip name="Shake" length="1"/>
          <Transition to="Shake" when="CameraShakeTrigger"/></Animator>
        <CameraShake CamerShakeAnimator="#self"/>
        <MountainRandomizer disableChance="2"/>
        <LineRenderer points="0 0 0; 0 3 4"/>
        <ScaleFixer lineRenderer="#self" effect="#sparks"/>
        <Particles id="sparks" active="false"/>
      </Object>)");
    object->GetComponent<CameraShake>()->ShakeCamera();
    // Called by hand with a position, as the markup supplies just the chance.
    object->GetComponent<MountainRandomizer>()->Init({28, 0, 4});
    Step();
    EXPECT_EQ(object->GetComponent<Animator>()->CurrentState(), "Shake");
    EXPECT_NEAR(Angle(object->GetTransform()->Up(), Vec3(1, 1, 0)), 0, 0.1f);
    // The line from 0 0 0 to 0 3 4 is 5 long, and ScaleFixer turns this into a particle lifetime
    // of 1, even though the particle object is inactive.
    EXPECT_FLOAT_EQ(object->GetComponentInChildren<ParticleSystem>()->lifetime.x, 1);
}

} // namespace
} // namespace battle
