/*
 * Follows components and coroutines from creation to destruction: the order of hooks, what
 * references say after death, how events cope with changes while they are raised, and when tasks
 * end. Probe writes its hooks to a shared trail and counts calls and clean-ups, while Stepper
 * counts frames and fixed steps. Destruction and scene loads take effect in a later step, so tests
 * call Step or Wait before they look at the result.
 */
#include "support/EngineTest.h"

#include "engine/assets/Content.h"
#include "engine/scene/Registry.h"
#include "engine/scene/Scenes.h"

#include <fmt/core.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// Shared by all tests here; the fixture's constructor empties it so that none sees the hooks of
// the one before.
std::vector<std::string> trail;

class Probe : public Component {
public:
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnFirstFrame() override { Note("first"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }

    void Note(const std::string& what) { trail.push_back(Owner()->Name() + " " + what); }
    void Count() { ++count; }

    Task<> CountForEver() {
        // The loop has no exit, so this runs when the suspended coroutine is destroyed. That makes
        // cleanUps a count of the coroutines that were ended from outside.
        const Finally note([this] { ++cleanUps; });
        while (true) {
            ++count;
            co_await NextFrame();
        }
    }
    Task<> DestroySelfThenGoOn() {
        Owner()->Destroy();
        co_await Seconds(1);
        // Reached only by a task that survives the destruction of its object.
        trail.push_back(fmt::format("went on with {}", ++count));
    }
    Task<> RestartOnce() {
        // The first run stops all routines, itself included, and starts a second, which finds
        // count at 2 and skips this block. Only the second may get past the wait, so "finished"
        // appears once.
        if (++count == 1) {
            StopAllRoutines();
            StartRoutine(RestartOnce());
        }
        co_await NextFrame();
        trail.push_back("finished");
    }

    int count = 0;
    int cleanUps = 0;
};
REGISTER_COMPONENT(Probe)

class Stepper : public Component {
public:
    int frames = 0;
    int fixedSteps = 0;
    Ref<Probe> victim;

private:
    void OnFrame() override {
        ++frames;
        // The slot test lets a Stepper without a victim pass. Since frames is raised first, it
        // counts the second frame even though the call on a dead victim ends this callback.
        if (frames == 2 && victim.GetLife().slot != 0) victim->Count();
    }
    void OnFixedStep() override { ++fixedSteps; }
};

class Lifetime : public support::EngineTest {
protected:
    Lifetime() { trail.clear(); }
    static Ref<Probe> MakeProbe() { return SceneObject::Create("p")->AddComponent<Probe>(); }
};

// A negative answer stands for failure and throws, but only after the wait, so the error arrives
// while someone is awaiting.
Task<int> AnswerAfter(double seconds, int answer) {
    co_await RealSeconds(seconds);
    if (answer < 0) throw std::runtime_error("no answer");
    co_return answer;
}

TEST_F(Lifetime, HooksRunInOrderAndInactiveObjectsWait) {
    const auto root = Build(R"(<Object name="a"><Probe/><Object name="b"><Probe/></Object>
                                 <Object name="off" active="false"><Probe/></Object></Object>)");
    // All objects are created before the first is enabled, parents ahead of children. The inactive
    // object gets no hook, not even the one for creation.
    EXPECT_THAT(trail, ElementsAre("a created", "b created", "a enabled", "b enabled"));
    trail.clear();
    Step();
    root->Destroy();
    // Destruction is deferred: the reference holds until the next step has run the hooks.
    EXPECT_TRUE(root);
    Step();
    EXPECT_FALSE(root);
    EXPECT_THAT(trail, ElementsAre("a first", "b first", "a disabled", "b disabled", "a destroyed", "b destroyed"));
}

TEST_F(Lifetime, UsingADeadReferenceEndsOnlyThatCallback) {
    const auto stepper = SceneObject::Create("Holder")->AddComponent<Stepper>();
    stepper->victim = MakeProbe();
    stepper->victim->Owner()->Destroy();
    Step(3);
    // The second frame's callback was cut short, yet the third still ran.
    EXPECT_EQ(stepper->frames, 3);
    ExpectError("Holder (Stepper): used a destroyed reference");
}

TEST_F(Lifetime, ReferencesToTheDeadAreToldApart) {
    std::vector<Ref<Probe>> probes = {MakeProbe(), MakeProbe()};
    // The two kinds of reference are copied while the probes live, because the comparisons below
    // are about what they remember after death.
    const ActiveRef<Probe> firstSpell = probes[0], sameSpell = probes[0], secondSpell = probes[1];
    for (const Ref<Probe>& probe : probes)
        probe->Owner()->Destroy();
    Step();
    EXPECT_EQ(std::ranges::find(probes, Ref<Probe>(probes[1])), probes.begin() + 1);
    // A dead reference equals nullptr but not an empty reference, and two dead ones differ from
    // each other. Otherwise the search above would stop at the first probe.
    EXPECT_NE(probes[0], Ref<Probe>());
    EXPECT_EQ(probes[0], nullptr);
    EXPECT_EQ(firstSpell, sameSpell);
    EXPECT_NE(firstSpell, secondSpell);
    EXPECT_EQ(firstSpell, nullptr);
}

TEST_F(Lifetime, FixedStepsStopAtSpeedZeroAndFramesGoOn) {
    const auto stepper = SceneObject::Create("s")->AddComponent<Stepper>();
    Wait(1);
    // One second holds 50 fixed steps of 0.02 s. At speed zero they stop, while the 60 frames of
    // each second go on and add up to 120.
    EXPECT_EQ(stepper->fixedSteps, 50);
    Time::SetScale(0);
    Wait(1);
    EXPECT_EQ(stepper->fixedSteps, 50);
    EXPECT_EQ(stepper->frames, 120);
}

TEST_F(Lifetime, ListenersMayChangeTheEventAndDestroyItsOwnerWhileItIsRaised) {
    // Held by pointer so that a listener can destroy the event in the middle of a raise.
    auto event = std::make_unique<Event<int>>();
    const auto first = MakeProbe();
    const auto second = MakeProbe();
    const auto gone = MakeProbe();
    // Everything a listener may do to its event happens in one call: remove a later listener, add
    // a new one, destroy the event and throw.
    event->Subscribe(first.Get(), [&](int) {
        event->Unsubscribe(second.Get(), &Probe::Count);
        event->Subscribe(first.Get(), &Probe::Count);
        event.reset();
        throw std::runtime_error("a faulty listener");
    });
    event->Subscribe(second.Get(), &Probe::Count);
    event->Subscribe(gone.Get(), [] { FAIL(); });
    gone->Owner()->Destroy();
    Step();
    (*event)(1);
    // The raise keeps to the listeners it began with: the one added meanwhile is not called, the
    // one removed meanwhile still is. The listener whose object was destroyed beforehand is passed
    // over.
    EXPECT_EQ(first->count, 0);
    EXPECT_EQ(second->count, 1);
    ExpectError("a faulty listener");
}

TEST_F(Lifetime, RoutinesEndWithDeactivationAndTasksWithDestruction) {
    const auto probe = MakeProbe();
    const ActiveRef<Probe> thisSpell = probe;
    const TaskHandle routine = probe->StartRoutine(probe->CountForEver());
    const TaskHandle task = probe->Start(probe->CountForEver());
    // Both coroutines run up to their first wait as soon as they are started, hence 2 without a
    // step.
    EXPECT_EQ(probe->count, 2);
    probe->SetActive(false);
    probe->SetActive(true);
    // Being active again does not revive what was tied to the earlier spell: neither the reference
    // nor the routine comes back.
    EXPECT_FALSE(thisSpell);
    EXPECT_FALSE(routine.IsRunning());
    EXPECT_EQ(probe->cleanUps, 1);
    Step();
    // Only the task is left to count, so one step adds one.
    EXPECT_EQ(probe->count, 3);
    probe->Owner()->Destroy();
    Step();
    EXPECT_FALSE(task.IsRunning());
}

TEST_F(Lifetime, ATaskMayDestroyItsObjectOrRestartItself) {
    const auto owned = MakeProbe();
    const auto detached = MakeProbe();
    const auto restarting = MakeProbe();
    Step();
    owned->Start(owned->DestroySelfThenGoOn());
    StartDetached(detached->DestroySelfThenGoOn());
    restarting->StartRoutine(restarting->RestartOnce());
    Wait(2);
    // The task started on its owner ends with it, while the detached one outlives the object and
    // resumes after its second. Had both gone on, there would be two such entries.
    EXPECT_EQ(std::ranges::count(trail, "went on with 1"), 1);
    EXPECT_EQ(std::ranges::count(trail, "finished"), 1);
}

TEST_F(Lifetime, TimeOutsCancellationsAndErrorsReachTheAwaiter) {
    EXPECT_EQ(Await(WithTimeout(AnswerAfter(1, 7), 2)), 7);
    // An answer due after 3 s loses to the limit of 2 s and yields an empty optional, whereas an
    // error within the limit is passed on as an exception.
    EXPECT_EQ(Await(WithTimeout(AnswerAfter(3, 7), 2)), std::nullopt);
    EXPECT_THROW(Await(WithTimeout(AnswerAfter(1, -1), 2)), std::runtime_error);
    EXPECT_THROW(Await(WhenAll(Discard(AnswerAfter(1, -1)), Discard(AnswerAfter(2, 1)))), std::runtime_error);

    const auto probe = MakeProbe();
    const CancellationSource parent;
    const auto linked = CancellationSource::Linked({parent.Token()});
    // Cancelling the parent must reach the linked token. The two counters never end by themselves,
    // so without that link this wait would not return.
    parent.CancelAfter(1);
    EXPECT_FALSE(Await(RunUntilCancelled(WhenAll(probe->CountForEver(), probe->CountForEver()), linked.Token())));
    EXPECT_EQ(probe->cleanUps, 2);
}

TEST_F(Lifetime, ASceneLoadKeepsOnlyWhatAskedToStay) {
    Content::Provide("scenes/Next.xml", R"(<Scene><Object name="n"><Probe/></Object></Scene>)");
    const auto kept = MakeProbe();
    const auto dropped = MakeProbe();
    kept->Owner()->KeepAcrossScenes();
    Scenes::Load("Next");
    // The load waits for the next step, so the old scene is still intact here.
    EXPECT_TRUE(dropped);
    Step();
    EXPECT_TRUE(kept);
    EXPECT_FALSE(dropped);
    EXPECT_EQ(Scenes::ActiveName(), "Next");
    // An object at the top level of a scene has no parent; the scene itself is not one.
    EXPECT_FALSE(Scenes::FindObject("n")->Parent());
    EXPECT_EQ(trail.back(), "n enabled");
}

} // namespace
