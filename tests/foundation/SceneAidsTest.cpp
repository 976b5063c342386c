/*
 * Checks components that help scenes and interfaces along by building small scenes from markup,
 * letting frames or seconds pass and reading the resulting state. Show places markup on the
 * canvas, while Build makes objects outside it or a whole canvas. Loading, layout and replacement
 * take effect over later frames, so a test has to step before it looks.
 */
#include "engine/assets/Content.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "foundation/runtime/RuntimeVariables.h"
#include "foundation/scene/SceneExtensions.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/ui/animation/AnimatedButton.h"
#include "foundation/ui/animation/ButtonAnimationController.h"
#include "foundation/ui/widgets/LoadingButton.h"
#include "platform/headless/HeadlessWindow.h"
#include "support/InterfaceTest.h"

namespace foundation {
namespace {

using SceneAidsTest = support::InterfaceTest;

TEST_F(SceneAidsTest, TheControllerAssignsForObjectsThatWereNeverActive) {
    // The assets must be provided before Show, since the markup refers to them by name.
    for (const char* name : {"Variable", "Set"})
        Content::Provide(std::string("runtime/") + name + ".json", "{}");
    // The three objects start inactive, so their own components get no chance to publish them;
    // only the controller can.
    Show(R"(<Rect>
              <AssignToVarController assignToVarTransforms="#a" addTransformToSets="#b" addTransformToSetRefs="#c"/>
              <Rect id="a" active="false"><AssignToVarTransform value="#a" runtimeVariable="runtime/Variable"/></Rect>
              <Rect id="b" active="false"><AddTransformToSet item="#b" set="runtime/Set"/></Rect>
              <Rect id="c" active="false"><AddTransformToSetRef item="#c" setRef="runtime/Set"/></Rect>
            </Rect>)");
    Step(2);
    const Asset<SORuntimeVarTransform> variable("runtime/Variable");
    ASSERT_TRUE(variable->Value);
    EXPECT_EQ(variable->Value->Owner()->Name(), "a");
    // The third has not begun to load its set, and so adds nothing.
    const Asset<SORuntimeSetTransform> set("runtime/Set");
    ASSERT_EQ(set->List.size(), 1u);
    EXPECT_EQ(set->List.front()->Owner()->Name(), "b");
}

TEST_F(SceneAidsTest, AnUnknownLayerNameMeansTheLastLayerAndNumbersWrap) {
    // UI is layer 2, and the unknown name sets bit 31. Numbers count modulo 32, so 33 means bit 1.
    EXPECT_EQ(WithLayers({}, {"UI", "Nowhere"}).bits, 1u << 2 | 1u << 31);
    EXPECT_EQ(WithLayers({}, {33}).bits, 1u << 1);
    EXPECT_EQ(WithoutLayers(LayerMask::Everything(), {"Nowhere"}).bits, ~(1u << 31));
}

TEST_F(SceneAidsTest, OnlyActiveButtonsAreReplaced) {
    Show(R"(<Button id="shown"/><Button id="hidden" active="false"/><Rect><AutoReplaceButton/></Rect>)");
    Step();
    EXPECT_TRUE(Get<AnimatedButton>("shown"));
    // The new component takes the place of the old one instead of joining it.
    EXPECT_FALSE(Get<Button>("shown"));
    EXPECT_TRUE(Get<Button>("hidden"));
}

/// Notes where its object is in its first frame, before the canvas has been laid out.
class FirstFrameProbe : public Component {
public:
    void OnFrame() override {
        // Only the first position is kept; later frames would overwrite it with the one after
        // layout.
        if (!place) place = GetTransform()->LocalPosition();
    }
    std::optional<Vec3> place;
};

TEST_F(SceneAidsTest, ALayoutFixSettlesARowBeforeItsFirstFrame) {
    canvas = Build(R"(<Canvas><Row id="row" size="600 100">
                        <UILayoutFix root="#row"/><Rect size="200 100"/><Rect id="second" size="200 100"/>
                      </Row></Canvas>)");
    // Added before the first Step, so that the probe's first frame is also the row's.
    const auto probe = Get("second")->Owner()->AddComponent<FirstFrameProbe>();
    Step(3);
    ASSERT_TRUE(probe->place);
    // An x other than 0 shows that the row was already laid out, and equality with the final
    // position shows that nothing moved afterwards.
    EXPECT_NE(probe->place->x, 0);
    EXPECT_EQ(*probe->place, Get("second")->LocalPosition());
}

TEST_F(SceneAidsTest, ADelayedRowIsLaidOutAfterASecondAndMovedAfterTwo) {
    Show(R"(<Row id="row"><HorizontalLayoutGroupDelay horizontalLayoutGroup="#row"/></Row>)");
    // The waits add up to 0.9, 1.8 and 2.2 seconds, one before the first delay, one between the
    // two and one after the second.
    Wait(0.9);
    EXPECT_FALSE(Get<LayoutGroup>("row")->IsEnabled());
    Wait(0.9);
    EXPECT_TRUE(Get<LayoutGroup>("row")->IsEnabled());
    EXPECT_EQ(Get("row")->AnchoredPosition(), Vec2(0));
    Wait(0.4);
    // Minus 540 is half the width of a screen 1080 wide.
    EXPECT_EQ(Get("row")->AnchoredPosition(), Vec2(-540, 0));
}

TEST_F(SceneAidsTest, TheSafeAreaHandlerKeepsClearOfANotch) {
    platform::HeadlessWindow::Of(Device()).SetSafeArea({0, 60, 0, 20});
    Show(R"(<Rect id="safe"><SafeAreaHandler/></Rect>)");
    Step();
    // The insets of 60 and 20 leave 1840 of the height.
    EXPECT_NEAR(Get("safe")->Size().y, 1920 - 60 - 20, 0.01f);
}

TEST_F(SceneAidsTest, ABillboardLooksTheWayTheCameraSeesIt) {
    Build(R"(<Object position="0 3 -4"><Camera/></Object>)");
    const auto sign = Build("<Object><SimpleBillboard/></Object>")->GetTransform();
    Step(2);
    // From the camera at (0, 3, -4) to the sign at the origin the direction is (0, -3, 4) divided
    // by its length 5. The camera itself is not turned, so the result comes from the positions
    // alone.
    EXPECT_LT(Distance(sign->Rotation() * Vec3(0, 0, 1), Vec3(0, -0.6f, 0.8f)), 0.001f);
}

TEST_F(SceneAidsTest, ALoadingButtonTakesNoPressesUnlessToldOtherwise) {
    Show(R"(<AwaitButton id="buy" text="Buy"/>)");
    const auto button = Get<LoadingButton>("buy");
    button->ShowLoading();
    // The markup names only buy; the object called waiting comes with AwaitButton.
    EXPECT_TRUE(Get("waiting")->IsActive());
    EXPECT_FALSE(finger.CanPress("buy"));
    button->HideLoading();
    EXPECT_FALSE(Get("waiting")->IsActive());
    // The argument keeps the button open to presses while it is loading.
    button->ShowLoading(false);
    EXPECT_TRUE(finger.CanPress("buy"));
}

TEST_F(SceneAidsTest, APressPulseEndsWhenShrunkAndGrowsBackWhilePaused) {
    Show(R"(<Image id="icon"/>)");
    // With the time scale at 0, an animation running on game time would never finish, and Await
    // would not return.
    Time::SetScale(0);
    Await(ButtonAnimationController::ScaleAnimation(Get("icon")));
    // The awaited part ends with the icon shrunk; growing back goes on by itself and is over 0.2
    // seconds later.
    EXPECT_LT(Get("icon")->LocalScale().x, 0.99f);
    Wait(0.2);
    EXPECT_EQ(Get("icon")->LocalScale(), Vec3(1));
}

TEST_F(SceneAidsTest, AKillCallsBackOnlyForALivingTween) {
    Show(R"(<Image id="icon"/>)");
    Tween tween = TweenUtils::DOScale(Get("icon"), 2, 1);
    int kills = 0;
    // The first call clears the tween, so the second finds nothing to kill and does not call back.
    // The last argument brings the tween to its end, which is why the scale is 2 although no time
    // has passed.
    for (int attempt = 0; attempt < 2; ++attempt)
        TweenUtils::KillAndClear(tween, [&] { ++kills; }, true);
    EXPECT_EQ(kills, 1);
    EXPECT_EQ(Get("icon")->LocalScale(), Vec3(2));
}

} // namespace
} // namespace foundation
