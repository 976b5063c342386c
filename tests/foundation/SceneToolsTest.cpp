/*
 * Checks the tools that scenes share: singletons, observers, the logger, object pools, runtime
 * variables and the input manager. Scenes are built from markup and advanced frame by frame,
 * because searching, pooling, loading and gestures keep state from one frame to the next. Warnings
 * are compared as whole lists, so an extra or repeated message fails a test as well. Input events
 * are written down as letters, which turns the order of a gesture into a short string.
 */
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "foundation/Observer.h"
#include "foundation/input/InputManager.h"
#include "foundation/pooling/ObjectPool.h"
#include "foundation/pooling/PoolableObject.h"
#include "foundation/runtime/RuntimeVariables.h"
#include "foundation/scene/SingletonComponent.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/InterfaceTest.h"

namespace foundation {
namespace {

using testing::ElementsAre;
using testing::StartsWith;

// Is looked up in the scene when Instance is called.
struct Waves : SceneSingleton<Waves> {};
// Takes its place when it is added to an object, and a second one gives way.
struct Texts : SingletonComponent<Texts> {};

using SingletonTest = support::EngineTest;

TEST_F(SingletonTest, AFailedSearchIsNotRepeatedUntilTheNextScene) {
    EXPECT_FALSE(Waves::Instance());
    const auto late = SceneObject::Create("Late");
    late->AddComponent<Waves>();
    // The object has to outlive the scene change below, since it is the one that the new search
    // finds.
    late->KeepAcrossScenes();
    EXPECT_FALSE(Waves::Instance());
    // Instance was called twice but warned once: the failed search is remembered, even though a
    // Waves has been added since.
    EXPECT_THAT(warnings, ElementsAre("[Singleton] No instance of Waves found in scene."));

    Content::Provide("scenes/Empty.xml", "<Scene/>");
    Scenes::Load("Empty");
    Step();
    // IsExist does not search, so it stays false until Instance has found the object.
    EXPECT_FALSE(Waves::IsExist());
    EXPECT_TRUE(Waves::Instance());
}

TEST_F(SingletonTest, ADuplicateComponentDestroysItsObject) {
    const auto first = SceneObject::Create("First")->AddComponent<Texts>();
    const auto second = SceneObject::Create("Second")->AddComponent<Texts>();
    Step();
    // The reference turns false once its object is destroyed, which has happened by the end of the
    // Step.
    EXPECT_FALSE(second);
    EXPECT_TRUE(first && Texts::Instance() == first);
}

TEST_F(SingletonTest, AnObserverNotifiesOnAnEqualValue) {
    Object owner;
    Observer<int> wave(3);
    int heard = 0;
    wave.onChange.Subscribe(&owner, [&] { heard += wave.Value(); });
    // The value was 3 already. A sum of exactly 3 also shows that subscribing alone does not call
    // the listener, as that would make it 6.
    wave.SetValue(3);
    EXPECT_EQ(heard, 3);
}

TEST_F(SingletonTest, TheLoggerWritesColouredInformationAndErrorsCountWhileItIsOff) {
    // Drops whatever was logged before the test, since the list is compared as a whole.
    infos.clear();
    BetterDebug::Log("Saved");
    BetterDebug::LogWarning("Slow");
    // The switch logs its own change as the last information; the error after it is still
    // recorded, but not among the infos.
    BetterDebug::SetCanLog(false);
    BetterDebug::LogError("Lost");
    EXPECT_THAT(infos, ElementsAre(StartsWith("<color=#FFFFFF>Saved</color>\n" __FILE__ ":"),
                                   StartsWith("<color=#FFEB04>Slow</color>"), "canLog:False"));
    ExpectError("Lost");
}

class ObjectPoolTest : public support::EngineTest {
protected:
    ObjectPoolTest() {
        // The copies need both a PoolableObject, by which they are fetched and returned, and a
        // collider, whose state the tests watch.
        Content::Provide("templates/test/Bullet.xml",
                         "<Object name='Bullet'><PoolableObject/><SphereCollider/></Object>");
    }
    // Splices the attributes into the markup, so they have to be written with single quotes.
    Ref<ObjectPool> MakePool(const std::string& attributes) {
        return Build("<Object><ObjectPool targetObject='test/Bullet' " + attributes + "/></Object>")
            ->GetComponent<ObjectPool>();
    }
};

TEST_F(ObjectPoolTest, SpreadsItsCopiesOverFrames) {
    const auto pool = MakePool("count='12'");
    pool->Start(pool->Init());
    // One copy exists as soon as the task starts and five more follow with each frame: 1, 6, 11,
    // and then the last one to reach 12.
    for (const int made : {1, 6, 11, 12}) {
        EXPECT_EQ(pool->Owner()->ChildCount(), made);
        Step();
    }
}

TEST_F(ObjectPoolTest, ReusesReturnedCopiesWithTheirAuthoredColliders) {
    const auto pool = MakePool("count='1'");
    Await(pool->Init());
    const auto first = pool->GetObject<PoolableObject>();
    // The only copy is already taken, so the pool makes another.
    const auto grown = pool->GetObject<PoolableObject>();
    ASSERT_TRUE(grown && grown != first);

    first->GetTransform()->SetPosition(kUp);
    first->BackToPool();
    // A second return must not put the copy into the pool twice, or two callers could be given the
    // same object.
    first->BackToPool();
    EXPECT_THAT(warnings, ElementsAre("[PoolableObject] Bullet is already pooled - ignoring duplicate return"));
    EXPECT_FALSE(first->IsActive() || first->GetComponent<Collider>()->IsEnabled());

    EXPECT_TRUE(pool->GetObject<PoolableObject>() == first);
    // A fetched copy has its collider back and no longer hangs below the pool.
    EXPECT_TRUE(first->GetComponent<Collider>()->IsEnabled() && !first->Owner()->Parent());
    // The position set before the return is gone; the caller has to place the copy itself.
    EXPECT_EQ(first->GetTransform()->Position(), Vec3(-1000));

    first->BackToPool();
    // A destroyed copy must be skipped. The other was only deactivated and never returned, yet
    // being inactive is enough to make it available.
    first->Owner()->Destroy();
    grown->SetActive(false);
    EXPECT_TRUE(pool->GetObject<PoolableObject>() == grown);
}

TEST_F(ObjectPoolTest, GivesUpWhenNoCopyWillDo) {
    const auto pool = MakePool("canGrow='true'");
    // The copies have no Camera, so growing cannot help; the pool must give up instead of making
    // copies without end.
    EXPECT_FALSE(pool->GetObject<Camera>());
    EXPECT_THAT(warnings, ElementsAre(StartsWith("[ObjectPool] GetObject failed")));

    warnings.clear();
    const auto broken = MakePool("");
    broken->SetTargetObject({});
    EXPECT_FALSE(broken->GetObject<Transform>());
    EXPECT_THAT(warnings, ElementsAre(StartsWith("[ObjectPool] CreateSceneObject failed")));
}

using RuntimeVariablesTest = support::EngineTest;

TEST_F(RuntimeVariablesTest, ComponentsPublishWhileEnabled) {
    for (const char* name : {"Direct", "Loaded", "Set"})
        Content::Provide(fmt::format("runtime/{}.json", name), "{}");
    const auto object = Build(R"(<Object>
        <AssignToVarTransform value="#self" runtimeVariable="runtime/Direct" assignNullWhenDisabled="true"/>
        <AssignToVarTransform value="#self" runtimeVariableRef="runtime/Loaded" useAssetRef="true"/>
        <AddTransformToSet item="#self" set="runtime/Set" dontRemoveWhenDisabled="true"/>
        <Object id="child"><AddTransformToSetRef item="#child" setRef="runtime/Set"/></Object>
      </Object>)");
    const Asset<SORuntimeVarTransform> direct("runtime/Direct");
    const Asset<SORuntimeVarTransform> loaded("runtime/Loaded");
    const Asset<SORuntimeSetTransform> set("runtime/Set");
    // Direct is filled while the object is built, but Loaded must first load its asset, which
    // takes frames.
    EXPECT_TRUE(direct->Value && !loaded->Value);
    Step(2);
    // The object itself and its child.
    EXPECT_EQ(set->List.size(), 2u);

    object->SetActive(false);
    // Only Direct asks to be set to null on disabling, so Loaded keeps its value.
    EXPECT_TRUE(!direct->Value && loaded->Value);
    // The child leaves the set as its parent is disabled; the object stays because of
    // dontRemoveWhenDisabled.
    EXPECT_EQ(set->List.size(), 1u);
    object->SetActive(true);
    // The object was still in the set, so enabling it again must not add it twice.
    EXPECT_EQ(set->List.size(), 2u);
    object->Destroy();
    Step();
    // Destruction removes even the entry that survives disabling.
    EXPECT_TRUE(set->List.empty());
}

/// The camera looks down on a board, at 100 pixels to a unit; a button lies along the bottom of the screen.
class InputManagerTest : public support::InterfaceTest {
protected:
    InputManagerTest() {
        // The orthographic size is half the visible height: 1920 pixels over 19.2 units make 100
        // pixels a unit. The flat box is the board that the presses hit.
        Build(R"(<Object><InputManager/>
                   <Object position="0 10 0" rotation="90 0 0"><Camera orthographicSize="9.6"/></Object>
                   <Object><BoxCollider size="30 0.01 30"/></Object>
                 </Object>)");
        Show(R"(<Button anchor="bottom-stretch" size="0 200"/>)");
        InputManager::OnClickDown().Subscribe(canvas.Get(), [this] { heard += 'D'; });
        // A hold is reported again and again; writing H only once in a row keeps the result
        // independent of the number of frames.
        InputManager::OnHold().Subscribe(canvas.Get(), [this] { heard += heard.ends_with('H') ? "" : "H"; });
        InputManager::OnClickUp().Subscribe(canvas.Get(), [this] { heard += 'U'; });
        InputManager::OnClicked().Subscribe(canvas.Get(), [this] { heard += 'C'; });
    }

    // Returns the letters heard and empties the record, so each gesture is judged alone unless an
    // earlier one left the manager pressed.
    std::string Gesture(Vec2 from, Vec2 to, double seconds = 0.2) {
        finger.Down(from);
        finger.MoveTo(to, seconds);
        finger.Up();
        return std::exchange(heard, "");
    }

    std::string heard;
};

TEST_F(InputManagerTest, TellsClicksFromDragsAndIgnoresTheInterface) {
    const Vec2 middle(540, 960);
    const Vec2 button(540, 100);
    // A slip of 25 pixels still counts as a click, shown by the final C; the longer moves below do
    // not.
    EXPECT_EQ(Gesture(middle, middle + Vec2(25, 0)), "DHUC") << "a finger slips while it taps";
    EXPECT_EQ(Gesture(middle, middle + Vec2(200, 300)), "DHU");
    // The drag ended 200 and 300 pixels from the middle, which is (2, 0, 3) on the board:
    // FirstInputPos has followed the finger there.
    EXPECT_EQ(InputManager::RoundedInputPosition(InputManager::Instance()->FirstInputPos()), Vec3(2, 0, 3));
    EXPECT_EQ(Gesture(middle, middle + Vec2(0, 600), 0), "DHU") << "a swipe in one slow frame";
    EXPECT_EQ(Gesture(button, button), "");
    // The press on the button goes unheard, but the release over the board is reported.
    EXPECT_EQ(Gesture(button, middle), "U");

    // A release over the button is not reported, though the drag has ended. The next gesture
    // therefore begins with a hold and an up that have no down of their own.
    EXPECT_EQ(Gesture(middle, button), "DH");
    EXPECT_FALSE(InputManager::Instance()->IsDragging());
    EXPECT_THAT(Gesture(button, middle), StartsWith("HU"));
}

TEST_F(InputManagerTest, ATouchThatTheSystemTakesAwayIsNoRelease) {
    finger.Down({540, 960});
    Step(2);
    // Losing the focus ends the touch without an up or a click.
    platform::HeadlessWindow::Of(Device()).Inject({.type = platform::InputType::FocusLost});
    Step(3);
    EXPECT_EQ(std::exchange(heard, ""), "DH");
    // Only U is heard, without the H that a press still held would bring.
    EXPECT_EQ(Gesture({540, 100}, {540, 960}), "U") << "the press has ended";
}

} // namespace
} // namespace foundation
