#include "foundation/tween/TweenUtils.h"

#include "engine/render/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/tween/UIMotionConfig.h"
#include "support/InterfaceTest.h"

namespace foundation::TweenUtils {
namespace {

class TweenUtilsTest : public support::InterfaceTest {
protected:
    TweenUtilsTest() {
        Show(R"(<Rect id="parent"><Image id="image" size="100"><CanvasGroup/></Image></Rect>
                <Slider id="slider" maxValue="10" wholeNumbers="true"/>)");
        rect = Get("image");
    }

    Ref<RectTransform> rect;
};

TEST_F(TweenUtilsTest, ValuesWithoutDurationOrChangeStartNothing) {
    const Ref<Image> image = Get<Image>("image");
    EXPECT_TRUE(DOFade(image, 0.5f, 0).IsEmpty());
    EXPECT_TRUE(DOFade(image, 0.5f, 0.3f, {.ease = Ease::Linear}).IsEmpty());
    EXPECT_TRUE(DOFade(image, 0.5f, 0.1f, {.ease = UIMotion::SoftEasing()}).IsAlive());
    DOFade(image, 1.5f, 0, {.delay = 0.2f});
    EXPECT_EQ(image->Alpha(), 0.5f);
    Wait(0.3);
    EXPECT_EQ(image->Alpha(), 1);

    const Ref<Slider> slider = Get<Slider>("slider");
    for (const auto& [asked, written] : {std::pair(2.5f, 2), {3.5f, 4}, {99.0f, 10}}) {
        DOValue(slider, asked, 0);
        EXPECT_EQ(slider->Value(), written);
    }
}

TEST_F(TweenUtilsTest, WholeNumbersAreReportedOnceAndExactly) {
    std::vector<int> heard;
    const auto hear = [&](int number) { heard.push_back(number); };
    Await(WaitFor(ToInt(canvas, {}, hear, 3, 1)));
    EXPECT_THAT(heard, testing::ElementsAre(1, 2, 3));
    Await(WaitFor(ToInt(canvas, {}, hear, 123'456'789, 0.1f)));
    EXPECT_EQ(heard.back(), 123'456'789);
}

TEST_F(TweenUtilsTest, KillingATransformReachesOnlyWhatIsRecordedUnderIt) {
    const Tween recorded[] = {DOScale(rect, 2, 1), DOAnchorPos(rect, {5, 5}, 1, {.ease = UIMotion::MoveEasing()}),
                              DOLocalMoveY(rect, 1, 1, {.ease = UIMotion::MoveEasing()})};
    const Tween escaping[] = {DOFade(Get<CanvasGroup>("image"), 0, 1), DOPunchLocalPosition(rect, kUp, 1),
                              DOAnchorPos(rect, {5, 5}, 1, {.ease = Ease::Linear}),
                              DOLocalMoveY(rect, 1, 1, {.ease = Ease::Linear, .delay = 1})};
    DOKill(Get("parent"), false, true);
    for (const Tween& tween : recorded)
        EXPECT_FALSE(tween.IsAlive());
    for (const Tween& tween : escaping)
        EXPECT_TRUE(tween.IsAlive());
    DOKill(rect->Owner());
    for (const Tween& tween : escaping)
        EXPECT_FALSE(tween.IsAlive());
}

TEST_F(TweenUtilsTest, CompletingAnOwnerEndsAllItsSequencesAndStoppingRunsNoCallback) {
    int ended = 0;
    const auto track = [&] {
        TweenRegistry::Track(OnKill(Sequence::Create(canvas).ChainDelay(5), [&] { ++ended; }), rect);
    };
    track();
    track();
    DOKill(rect, true);
    track();
    DOKill(rect);
    Wait(6);
    EXPECT_EQ(ended, 2);
}

TEST_F(TweenUtilsTest, TweensStopWithTheirTargetAndTheRegistryStaysSmall) {
    const Tween slide = DOValue(Get<Slider>("slider"), 9, 5);
    const Tween path = DOLocalPath(Get("slider"), {kUp, kRight}, 5);
    Get("slider")->Owner()->Destroy();
    for (int i = 0; i < 1000; ++i) {
        const auto shortLived = SceneObject::Create("Spark");
        DOScale(shortLived->GetTransform(), 2, 1);
        DOScale(rect, 1, 0.01f);
        shortLived->Destroy();
        Step();
    }
    EXPECT_FALSE(slide.IsAlive() || path.IsAlive());
    EXPECT_LT(TweenRegistry::RecordedCount(), 100);
}

TEST_F(TweenUtilsTest, RotationsShakesAndZoomFollowTheirRules) {
    const auto turret = SceneObject::Create("Turret")->GetTransform();
    const Tween spin = DORotate(turret, {0, 0, 720}, 1, RotateMode::FastBeyond360, {.ease = Ease::Linear});
    Step(15);
    EXPECT_NEAR(Angle(turret->Rotation(), kNoRotation), 180, 0.1f);
    Kill(spin, true);

    EXPECT_TRUE(DOLookAt(turret, Vec3(0), 1).IsEmpty());
    DOLookAt(turret, Vec3(1, 5, 0), 0, AxisConstraint::Y);
    EXPECT_LT(Distance(turret->Forward(), kRight), 0.001f);

    EXPECT_EQ(ShakeFrequency(10, 0.5f), 20);
    EXPECT_EQ(ShakeFrequency(0, 0.5f), 1);
    EXPECT_EQ(ShakeFrequency(5, 2), 2);

    const auto camera = turret->Owner()->AddComponent<Camera>();
    Kill(DOOrthoSize(camera, -3, 1), true);
    EXPECT_EQ(camera->orthographicSize, 0);
}

TEST_F(TweenUtilsTest, CancellationAndDelayWrapATween) {
    const CancellationSource source;
    WithCancellation(DOScale(rect, 2, 10), source.Token(), true);
    source.Cancel();
    EXPECT_EQ(rect->LocalScale(), Vec3(2));

    SetDelay(DOScale(rect, 3, 0.1f), canvas, 1);
    Wait(0.9);
    EXPECT_EQ(rect->LocalScale(), Vec3(2));
    Wait(0.3);
    EXPECT_EQ(rect->LocalScale(), Vec3(3));
}

TEST_F(TweenUtilsTest, MotionPresetsFallBackWhereTheAssetIsUnusable) {
    ASSERT_TRUE(UIMotion::Config());
    const auto config = std::make_shared<UIMotionConfig>();
    config->enterDuration = 3;
    config->move.ease = Ease::Custom;
    config->exit.useCustomCurve = config->soft.useCustomCurve = true;
    config->soft.customCurve.keys.resize(1);
    UIMotion::SetRuntimeConfig(config);
    EXPECT_EQ(UIMotion::EnterDuration(), 3);
    EXPECT_EQ(UIMotion::MoveEasing().StandardEase(), Ease::OutQuart);
    EXPECT_EQ(UIMotion::SoftEasing().StandardEase(), Ease::OutCubic);
    EXPECT_EQ(UIMotion::ExitEasing().Evaluate(0.5f), 0.5f);
    UIMotion::SetRuntimeConfig({});
    EXPECT_EQ(UIMotion::EnterDuration(), 0.22f);
}

} // namespace
} // namespace foundation::TweenUtils
