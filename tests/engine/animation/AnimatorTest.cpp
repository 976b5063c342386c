/*
 * Runs a small state machine of clips on an arm and checks poses, fades, events and transitions.
 * Clips are laid over the rest pose, the place the arm had in the XML, and transitions react to
 * booleans and triggers. Each test begins with a fresh unit in Idle and measures the arm or
 * collects callbacks while time passes.
 */
#include "support/EngineTest.h"

#include "engine/animation/Animator.h"

namespace engine {
namespace {

class AnimatorTest : public support::EngineTest {
protected:
    // Must be declared before the two references below, which are initialised from it in order of
    // declaration.
    Ref<SceneObject> unit = Build(R"(<Object>
      <Object name="Arm" position="0 1 0"/>
      <Animator initial="Idle">
        <Clip name="Idle" loop="true"/>
        <Clip name="Walk" loop="true"><Move target="Arm" x="0 4" ease="Linear"/><Event name="Step" at="0"/></Clip>
        <Clip name="Raise" loop="true"><Move target="Arm" y="2"/></Clip>
        <Clip name="Attack" length="1.2" next="Idle"><Scale target="Arm" all="1 3"/><Event name="End" at="1"/></Clip>
        <Transition to="Attack" when="Fire"/>
        <Transition from="Idle" to="Walk" when="Moving"/>
        <Transition from="Walk" to="Idle" unless="Moving" fade="0"/>
      </Animator>
    </Object>)");
    Ref<Animator> animator = unit->GetComponent<Animator>();
    Ref<Transform> arm = unit->Find("Arm")->GetTransform();
    Object listener;
};

TEST_F(AnimatorTest, ClipsMoveFromTheRestPoseFadeAndGiveItBack) {
    animator->Play("Raise");
    // The clip's 2 is added to the rest height of 1, and Play poses the arm at once, without a
    // step.
    EXPECT_EQ(arm->LocalPosition(), Vec3(0, 3, 0));

    animator->CrossFade("Attack", 0.5f);
    Wait(0.25);
    // Attack does not move the arm, so the fade leads from 3 back to the rest height of 1, and its
    // middle is 2.
    EXPECT_NEAR(arm->LocalPosition().y, 2, 0.01f);

    unit->SetActive(false);
    EXPECT_EQ(arm->LocalPosition(), Vec3(0, 1, 0));
    EXPECT_EQ(arm->LocalScale(), Vec3(1));
    unit->SetActive(true);
    // Activation starts over from the initial state and does not resume the fade.
    EXPECT_EQ(animator->CurrentState(), "Idle");
    EXPECT_FALSE(animator->Play("Dance"));
}

TEST_F(AnimatorTest, AStretchedClipCallsBackAtItsNormalisedTimeAndMovesOn) {
    std::vector<double> hits;
    int ends = 0;
    animator->OnClipEvent.Subscribe(&listener, [&] { ++ends; });
    animator->SetClipSpeed("Attack", 2);
    animator->SetClipEvent("Attack", 0.5f, &listener, [&] { hits.push_back(Time::Now()); });
    animator->Play("Attack");
    Wait(2);

    // At double speed the 1.2 s of the clip take 0.6 s, and half of that is 0.3 s.
    EXPECT_THAT(hits, testing::ElementsAre(testing::DoubleNear(0.3, 0.02)));
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(animator->CurrentState(), "Idle");
}

TEST_F(AnimatorTest, InACrowdEveryLoopGetsItsTurnToBePosed) {
    std::vector<Ref<SceneObject>> crowd;
    for (int count = 0; count < 1200; ++count) {
        crowd.push_back(Build(R"(<Object><Object name="Arm"/><Animator initial="Walk">
          <Clip name="Walk" loop="true"><Move target="Arm" x="0 4" ease="Linear"/></Clip></Animator></Object>)"));
    }
    Wait(0.5);
    // The arm covers 4 units in a second and is at 2 after half of it. The tolerance of 0.15 lets
    // a pose be about 0.04 s old, so walkers may take turns but none may be left out for long.
    for (const Ref<SceneObject>& walker : crowd)
        ASSERT_NEAR(walker->Find("Arm")->GetTransform()->LocalPosition().x, 2, 0.15f);
}

TEST_F(AnimatorTest, NoPassOfAFastLoopLosesItsEventUntilAListenerChangesTheState) {
    int steps = 0;
    animator->OnClipEvent.Subscribe(&listener, [&] {
        if (++steps == 7) animator->Play("Raise");
    });
    animator->SetBool("Moving", true);
    animator->speed = 150;
    // Two frames of 1/60 s at speed 150 make 5 passes of the loop; the event at the very start can
    // add a sixth.
    Step(2);
    EXPECT_THAT(steps, testing::AnyOf(5, 6));
    Step(2);
    // Two more frames would bring about five further events, but the seventh leaves the state and
    // the rest of that frame's passes must not be reported.
    EXPECT_EQ(steps, 7);
}

TEST_F(AnimatorTest, ParametersDriveTheTransitionsAndATriggerIsUsedUp) {
    std::vector<std::string> entered;
    animator->OnStateEntered.Subscribe(&listener, [&](const std::string& state) { entered.push_back(state); });
    animator->SetBool("Moving", true);
    Wait(0.5);
    animator->SetTrigger("Fire");
    Wait(2);
    animator->SetBool("Moving", false);
    Wait(0.5);

    // Attack has no source state, so the trigger works from Walk. It ends in Idle, and since
    // Moving is still set Walk follows; a trigger that was not used up would bring a second
    // Attack.
    EXPECT_THAT(entered, testing::ElementsAre("Walk", "Attack", "Idle", "Walk", "Idle"));
}

TEST_F(AnimatorTest, FaultsInClipsAreReported) {
    Build(R"(<Object><Animator initial="Gone">
        <Clip name="A" next="B"><Move x="0 1 2" y="0 1"/></Clip></Animator></Object>)");
    ExpectError("each axis");
    ExpectError("no clip \"B\"");
    ExpectError("no clip \"Gone\"");
}

} // namespace
} // namespace engine
