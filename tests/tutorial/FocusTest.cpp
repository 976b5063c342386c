/*
 * Checks how the tutorial steers the player's touches and view. The fixture builds one canvas with
 * two buttons and a mask and a gate that start inactive; each scene test switches on the one it
 * needs and asks which buttons can still be pressed or where the frame lies. The camera test needs
 * no scene and works on plain settings.
 */
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "support/EngineTest.h"
#include "support/Finger.h"
#include "tutorial/firstbattle/TutorialCameraCompositionConfig.h"
#include "tutorial/focus/DarkBackground.h"
#include "tutorial/focus/TutorialClickGate.h"
#include "tutorial/focus/TutorialMaskController.h"

namespace {

using namespace tutorial;
using support::Finger;

class FocusTest : public support::EngineTest {
protected:
    void SetUp() override {
        // The right button has a canvas with order 10 and the left has none in the markup, so the
        // mask test covers both giving back an old order and dropping a borrowed one.
        screen = Build(R"(
            <Canvas sortingOrder="100">
              <Button name="left" size="200 120" offset="-300 0"/>
              <Button name="right" size="300 200" offset="300 400"><Canvas attach="true" sortingOrder="10"/></Button>
              <Image name="mask" color="#00000000" active="false">
                <TutorialMaskController darkBackground="#dark"/>
                <Use id="dark" template="tutorial/DarkBackground"/>
              </Image>
              <Image name="gate" color="#00000000" active="false"><TutorialClickGate/></Image>
            </Canvas>)");
        Step();
    }

    Ref<RectTransform> RectOf(const char* name) const { return RectTransform::Of(screen->Find(name)); }

    template <class T>
    Ref<T> Activate(const char* name) const {
        screen->Find(name)->SetActive(true);
        return screen->Find(name)->GetComponentInChildren<T>();
    }

    Ref<SceneObject> screen;
};

TEST_F(FocusTest, TheMaskLiftsOneControlAtATimeAndPutsItBack) {
    const auto mask = Activate<TutorialMaskController>("mask");
    const Ref<Canvas> ownCanvas = RectOf("right")->GetComponent<Canvas>();
    // With no target set yet, the mask already blocks the buttons.
    EXPECT_FALSE(Finger::CanPress("left"));

    mask->SetTargetUI(RectOf("right"), 1, 1);
    EXPECT_EQ(ownCanvas->SortingOrder(), 3002);
    EXPECT_TRUE(Finger::CanPress("right"));
    EXPECT_FALSE(Finger::CanPress("left"));

    mask->SetTargetUI(RectOf("left"), 1, 1);
    // Moving the focus to the left button must give the right one its old order of 10 back, not
    // leave it at 3002.
    EXPECT_EQ(ownCanvas->SortingOrder(), 10);
    EXPECT_TRUE(Finger::CanPress("left"));
    EXPECT_FALSE(Finger::CanPress("right"));

    mask->SetActive(false);
    EXPECT_FALSE(RectOf("left")->GetComponent<Canvas>()->HasOwnOrder());
}

TEST_F(FocusTest, ASecondGlideReplacesTheFirstAndTheFrameThenFollows) {
    const auto dark = Activate<DarkBackground>("mask");
    std::string focused;
    dark->SetTarget(RectOf("left"), [&] { focused += "left"; }, 1, 1, TutorialFocusShape::Rectangle, false);
    // Three steps leave the first glide unfinished, so its callback is still pending when the
    // second one starts.
    Step(3);
    dark->SetTarget(RectOf("right"), [&] { focused += "right"; }, 0.5f, 1, TutorialFocusShape::Rectangle, false);
    EXPECT_EQ(focused, "");
    Wait(1);
    // The first callback must be dropped, not run late: otherwise the text would also contain
    // "left".
    EXPECT_EQ(focused, "right");
    // The right button is 300 wide; half of that is 150, in line with the 0.5f passed above, and
    // 24 is added to it.
    EXPECT_NEAR(dark->CenterRect()->Size().x, 150 + 24, 0.01);

    // The glide is over by now, so a single step must be enough for the frame to catch up with the
    // moved button.
    RectOf("right")->SetAnchoredPosition({0, -500});
    Step();
    EXPECT_NEAR(Distance(dark->CenterRect()->WorldCenter(), RectOf("right")->WorldCenter()), 0, 0.01);
}

TEST_F(FocusTest, TheGateOpensOnlyOverAnAllowedRectangleThatIsShown) {
    const auto gate = Activate<TutorialClickGate>("gate");
    gate->Allowed = RectOf("left");
    // An allowed rectangle alone opens nothing while BlockAll still has its initial value.
    EXPECT_FALSE(Finger::CanPress("left"));

    gate->BlockAll = false;
    EXPECT_TRUE(Finger::CanPress("left"));
    EXPECT_FALSE(Finger::CanPress("right"));

    RectOf("left")->SetActive(false);
    // True means that the gate itself catches the touch, so a hidden target leaves no hole where
    // it used to be.
    EXPECT_TRUE(gate->IsRaycastLocationValid(RectOf("left")->ScreenRect().Center()));
}

TEST(TutorialCameraTest, TheWholeMapBeatsAnyModeAndAnExactPoseAlwaysZooms) {
    using Mode = battle::CameraCompositionMode;
    TutorialCameraCompositionSettings settings;
    EXPECT_FALSE(settings.CreateComposition({}).OrthographicSize);
    settings.mode = Mode::ExactPose;
    EXPECT_EQ(settings.CreateComposition({}).OrthographicSize, 6.5f);
    // The mode is still ExactPose here, which is what shows that the target source overrides it.
    settings.targetSource = TutorialCameraTargetSource::WholeMap;
    EXPECT_EQ(settings.CreateComposition({}).Mode, Mode::WholeMap);
}

} // namespace
