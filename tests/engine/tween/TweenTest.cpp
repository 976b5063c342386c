/*
 * Runs tweens, sequences and swings frame by frame and checks what they write and which callbacks
 * they call. Step advances by frames, 60 to the second, and Wait by seconds. The fixture's tweens
 * write to a number or to the transform of one object, and callbacks add letters to a string, so
 * their order can be read off. Curves, eases and paths are plain functions and are checked without
 * the fixture.
 */
#include "engine/tween/Curve.h"
#include "engine/tween/Path.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Shake.h"
#include "engine/tween/TweenSystem.h"
#include "engine/tween/Tweens.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

constexpr float kClose = 0.001f;

class TweenTest : public support::EngineTest {
protected:
    // Settings that are passed replace the default as a whole, so a caller who needs a linear run
    // has to name the ease again.
    Tween Count(float seconds, TweenSettings settings = {.ease = Ease::Linear}) {
        return Tweens::Value(object, 0.0f, 10, seconds, [this](float now) { value = now; }, settings);
    }
    Tween MoveTo(float x, float seconds) {
        return Tweens::Property(transform, &Transform::LocalPosition, &Transform::SetLocalPosition, Vec3(x, 0, 0),
                                seconds, {.ease = Ease::Linear});
    }
    std::function<void()> Note(char letter) {
        return [this, letter] { notes += letter; };
    }

    // Declared before the transform, which is taken from it during initialisation.
    Ref<SceneObject> object = SceneObject::Create("Target");
    Ref<Transform> transform = object->GetTransform();
    // Lies outside the 0 to 10 that Count writes, so -1 means that nothing has been written yet.
    float value = -1;
    std::string notes;
};

TEST(EaseTest, EveryEaseIsContinuousAndKnownOnesHaveTheirValues) {
    for (const Ease ease : EnumValues<Ease>()) {
        for (int i = 0; i < 1000; ++i)
            ASSERT_NEAR(Evaluate(ease, i / 1000.0f), Evaluate(ease, (i + 1) / 1000.0f), 0.05f) << EnumName(ease) << i;
    }
    EXPECT_NEAR(Evaluate(Ease::Default, 0.5f), 0.75f, kClose);
    EXPECT_NEAR(Evaluate(Ease::InOutCubic, 0.25f), 0.0625f, kClose);
    EXPECT_NEAR(Evaluate(Ease::OutSine, 0.5f), 0.7071f, kClose);
    // Values above 1 are meant here and for OutElastic, which overshoot before they settle.
    EXPECT_NEAR(Evaluate(Ease::OutBack, 0.5f), 1.0877f, kClose);
    EXPECT_NEAR(Evaluate(Ease::OutBounce, 0.5f), 0.7656f, kClose);
    EXPECT_NEAR(Evaluate(Ease::OutElastic, 0.15f), 1.3536f, kClose);
}

TEST(CurveTest, ReadsKeysSlopesAndConstantsAndRefusesNonsense) {
    const auto read = [](Json json) {
        Curve curve;
        ReadJson(curve, json, JsonForm::Content);
        return Clone(curve);
    };
    EXPECT_NEAR(read("0 1; 1 0").Evaluate(0.25f), 0.75f, kClose);
    // The third number of a key is its slope. With both slopes at zero the curve is 3t² - 2t³,
    // which is 0.15625 at a quarter.
    EXPECT_NEAR(read("0 0 0; 1 1 0").Evaluate(0.25f), 0.15625f, kClose);
    // After the last key its value holds.
    EXPECT_EQ(read("0 1; 0.5 3; 1 2").Evaluate(7), 2);
    EXPECT_EQ(read(4).Evaluate(0.3f), 4);
    // Keys have to come in order of time.
    EXPECT_THROW(read("1 0; 0 1"), JsonError);
    EXPECT_THROW(read("0 x; 1 1"), JsonError);
}

TEST(PathTest, GivesEachSegmentAnEqualShare) {
    const std::vector<Vec3> points = {{0, 0, 0}, {1, 2, 0}, {9, 0, 0}};
    // Two segments take half of the time each, however long they are, so 0.75 is the middle of the
    // second.
    EXPECT_EQ(EvalLinear(points, 0.75f), Vec3(5, 1, 0));
    EXPECT_EQ(EvalLinear(points, 1.5f), points[2]);
    EXPECT_EQ(EvalCatmullRom(points, 0.5f), points[1]);
    // The curve needs a neighbour on each side, and at the ends the end point serves twice.
    // Halfway through the first segment y is 9 * 2 / 16 = 1.125.
    EXPECT_EQ(EvalCatmullRom(points, 0.25f), Vec3(0, 1.125f, 0));
}

TEST_F(TweenTest, WaitsForItsDelayAndArrivesOnTime) {
    const Tween tween = Count(1, {.ease = Ease::Linear, .delay = 0.5f}).OnComplete(object, Note('c'));
    // Just short of the delay of 30 frames, during which the tween must not write its start value
    // either.
    Step(29);
    EXPECT_EQ(value, -1);
    Step(31);
    // Frame 60 is one second, half a second after the delay.
    EXPECT_NEAR(value, 5, kClose);
    Step(30);
    EXPECT_EQ(value, 10);
    EXPECT_EQ(notes, "c");
    EXPECT_FALSE(tween.IsAlive());
}

TEST_F(TweenTest, EachCycleModeShapesTheSecondCycle) {
    const std::tuple<CycleMode, float, float> cases[] = {{CycleMode::Restart, 0.625f, 10},
                                                         {CycleMode::Yoyo, 9.375f, 0},
                                                         {CycleMode::Incremental, 10.625f, 20},
                                                         {CycleMode::Rewind, 5.625f, 0}};
    for (const auto& [mode, aQuarterIn, atEnd] : cases) {
        const Tween tween = Count(1, {.ease = Ease::InQuad, .cycles = 2, .cycleMode = mode});
        // 75 frames are 1.25 seconds, a quarter into the second cycle, where InQuad gives 0.0625.
        // Yoyo eases anew on the way back, 10 - 0.625, while Rewind retraces the first cycle and
        // stands at 0.75² * 10 = 5.625.
        Step(75);
        EXPECT_NEAR(value, aQuarterIn, kClose);
        tween.Complete();
        EXPECT_EQ(value, atEnd);
    }
}

TEST_F(TweenTest, OnlyRealTimeTweensRunAtSpeedZeroAndPausedOnesStand) {
    Time::SetScale(0);
    const Tween game = Count(0.1f);
    const Tween real = Count(0.1f, {.useUnscaledTime = true});
    Wait(1);
    EXPECT_FALSE(real.IsAlive());
    Time::SetScale(1);
    // The game tween has stood still at speed zero. Now time runs again and only the pause holds
    // it, for far longer than its 0.1 seconds.
    Tweens::SetPausedAll(object, true);
    Wait(1);
    EXPECT_TRUE(game.IsAlive());
}

TEST_F(TweenTest, SequenceStepsStartFromWhereTheEarlierOnesEnded) {
    // Group starts together with the step before it, so the move takes seconds 0 to 1 and the
    // count 0 to 2. What is chained next waits for the longer one: 'b' comes at 2, and the second
    // move runs from 2 to 3.
    Sequence::Create(object)
        .Chain(MoveTo(4, 1))
        .Group(Count(2))
        .ChainCallback(Note('b'))
        .Chain(MoveTo(0, 1))
        .InsertCallback(0.5f, Note('a'))
        .OnComplete(Note('c'));
    Step(90);
    EXPECT_NEAR(value, 7.5f, kClose);
    EXPECT_EQ(notes, "a");
    Step(60);
    // Halfway from 4 back to 0. Had the second move read its start when it was created, it would
    // have started at 0 and not moved.
    EXPECT_NEAR(transform->LocalPosition().x, 2, kClose);
    Step(31);
    EXPECT_EQ(notes, "abc");
    EXPECT_EQ(TweenSystem::LiveCount(), 0);
}

TEST_F(TweenTest, ARepeatingSequenceCallsBackOnceEachCycleEvenInALongFrame) {
    // One cycle lasts 0.004 seconds and a frame about 0.017, so a single frame passes over several
    // cycles and still owes each its callbacks.
    Sequence::Create(object, {.cycles = 5}).ChainCallback(Note('a')).Chain(MoveTo(1, 0.004f)).ChainCallback(Note('b'));
    Step(3);
    EXPECT_EQ(notes, "ababababab");

    const Sequence yoyo = Sequence::Create(object, {.cycles = 2, .cycleMode = CycleMode::Yoyo}).Chain(Count(1));
    Step(75);
    EXPECT_NEAR(value, 7.5f, kClose);
    yoyo.Complete();
    EXPECT_EQ(value, 0);
}

TEST_F(TweenTest, CallbacksMayStopRestartOrDestroy) {
    Sequence sequence = Sequence::Create(object).ChainDelay(0.1f);
    // The first pass has noted one 'a' and is sent back to the start. The second makes two and
    // stops the sequence, so the 'x' chained behind is not reached. The lambda refers to the local
    // handle, which outlives the wait.
    sequence.ChainCallback([&] { notes.size() < 2 ? sequence.SetElapsedTotal(0) : sequence.Stop(); })
        .InsertCallback(0.05f, Note('a'))
        .ChainCallback(Note('x'));
    Wait(1);
    EXPECT_EQ(notes, "aa");

    // The object dies inside its own tween's write. Neither that tween nor the sequence on the
    // same object may call back afterwards.
    Tweens::Progress(object, 1, [&](float) { object->Destroy(); }).OnComplete(object, Note('x'));
    Sequence::Create(object).Chain(MoveTo(1, 0.5f)).ChainCallback(Note('x'));
    Wait(2);
    EXPECT_EQ(notes, "aa");
    EXPECT_EQ(TweenSystem::LiveCount(), 0);
}

TEST_F(TweenTest, AFailingWriterIsLoggedOnceAndStopsOnlyItself) {
    Tweens::Progress(object, 1, [](float) { throw std::runtime_error("broken"); });
    Count(1);
    Wait(1.1);
    // The writer would throw again in each frame of its second, so a single error shows that it
    // was stopped after the first.
    EXPECT_EQ(errors.size(), 1u);
    ExpectError("broken");
    EXPECT_EQ(value, 10);
}

TEST_F(TweenTest, AStoppedTweenReleasesItsAwaiterWithoutCompleting) {
    const TaskHandle waiter = StartDetached(WaitFor(Count(100).OnComplete(object, Note('x'))));
    Step(3);
    EXPECT_TRUE(waiter.IsRunning());
    Tweens::StopAll(object);
    // The waiting task is seen to have ended after the next frame.
    Step();
    EXPECT_FALSE(waiter.IsRunning());
    EXPECT_EQ(notes, "");
}

TEST_F(TweenTest, OverlappingSwingsEndAtTheRestingValue) {
    Tweens::Punch(transform, ShakeChannel::LocalScale, {.strength = Vec3(0.5f), .duration = 0.5f});
    Step(6);
    EXPECT_NEAR(transform->LocalScale().x, 1.5f, kClose);
    // Starts while the punch is at its peak of 1.5. If it took that for the resting value, the
    // scale would not return to 1.
    Tweens::Shake(transform, ShakeChannel::LocalScale, {.strength = Vec3(0.5f), .duration = 1});
    Wait(1.1);
    EXPECT_EQ(transform->LocalScale(), Vec3(1));
}

} // namespace
} // namespace engine
