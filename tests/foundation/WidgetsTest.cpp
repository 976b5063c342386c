#include "app/settings/HapticFeedBackManager.h"
#include "data/CurrentSave.h"
#include "engine/assets/Content.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/ui/UiSafeDestroy.h"
#include "foundation/ui/animation/UIEnableAnimation.h"
#include "foundation/ui/grid/VirtualizedGridSection.h"
#include "menu/frame/bars/BadgeView.h"
#include "platform/headless/RecordingSystemUi.h"
#include "support/InterfaceTest.h"
#include "support/PlayerFixture.h"

namespace foundation {
namespace {

using WidgetsTest = support::InterfaceTest;

TEST_F(WidgetsTest, AnEntranceWaitsItsTurnLocksTheObjectAndSnapsWhenDisabled) {
    Time::SetScale(0);
    Show(R"(<Button id="item" size="200 100" offset="0 50">
              <UIEnableAnimation order="3"><animationStats animationTypes="Fade SlideUp" extraDelay="0.05"/></UIEnableAnimation>
            </Button>)");
    Wait(0.3);
    EXPECT_NEAR(Get("item")->AnchoredPosition().y, 50 - 1.1f * (1920 + 100), 0.01f);
    Wait(0.15);
    EXPECT_GT(Get<CanvasGroup>("item")->Alpha(), 0.5f);
    EXPECT_FALSE(finger.CanPress("item"));

    Get("item")->SetActive(false);
    EXPECT_EQ(Get("item")->AnchoredPosition(), Vec2(0, 50));
    EXPECT_FALSE(Get<UIEnableAnimation>("item")->IsAnimationFinished());
    Get("item")->SetActive(true);
    Wait(0.6);
    EXPECT_TRUE(finger.CanPress("item") && Get<UIEnableAnimation>("item")->IsAnimationFinished());
}

TEST_F(WidgetsTest, ReplayingMidwayStillArrivesVisibleAndPressable) {
    Show(R"(<Button id="item"><UIEnableAnimation/></Button>)");
    Step(2);
    Get<UIEnableAnimation>("item")->Play();
    Wait(0.5);
    EXPECT_EQ(Get("item")->LocalScale(), Vec3(1));
    EXPECT_TRUE(finger.CanPress("item"));
}

TEST_F(WidgetsTest, AStretchAloneAlsoLocksTheObject) {
    Show(
        R"(<Button id="item"><UIEnableAnimation><animationStats animationTypes="Stretch"/></UIEnableAnimation></Button>)");
    EXPECT_FALSE(finger.CanPress("item"));
    Wait(0.3);
    EXPECT_TRUE(finger.CanPress("item"));
}

TEST_F(WidgetsTest, AStretchTakesTheDefaultForAnUnusableAxis) {
    UIEnableAnimationStats stats;
    stats.stretchMultiplier = {1.3f, 0};
    EXPECT_TRUE(Approximately(stats.StretchedScale(Vec3(2), 0.45f), Vec3(2.6f, 1.76f, 2)));
    EXPECT_TRUE(Approximately(stats.StretchedScale(Vec3(2), 0.75f), Vec3(1.88f, 2.3f, 2)));
}

TEST_F(WidgetsTest, AButtonShrinksWhilePressedAndTintsItsExtrasWhenDisabled) {
    Show(R"(<Button id="button">
              <AnimatedButton hardCodedOriginalScale="1.2 1.2 1"/>
              <ButtonGraphicStateSync additionalTargetGraphics="#extra"/>
              <Icon id="extra" sprite="icons/coin"/>
            </Button>)");
    finger.Down({540, 960});
    Wait(0.2);
    EXPECT_TRUE(Approximately(Get("button")->LocalScale(), Vec3(1.164f, 1.164f, 0.97f)));
    finger.Up();
    Get<Button>("button")->SetInteractable(false);
    Wait(0.2);
    EXPECT_EQ(Get("button")->LocalScale(), Vec3(1.2f, 1.2f, 1));
    EXPECT_EQ(Get<Image>("extra")->Tint().a, 0.5f);
}

TEST_F(WidgetsTest, IdleAnimationsRepeatAndResetWhenDisabled) {
    Show(R"(<PiggyBank/><LoadingText id="dots"/><Image id="gem"><MaterialGlowPingPong minGlow="0.2"/></Image>)");
    for (int cycle = 0; cycle < 2; ++cycle) {
        Wait(0.3);
        EXPECT_GT(Get<CanvasGroup>("zzz")->Alpha(), 0.9f);
        if (cycle == 0) EXPECT_EQ(Get<Text>("dots")->GetText(), "Loading.");
        EXPECT_TRUE(Get("coin")->IsActive());
        Wait(3);
        EXPECT_EQ(Get<CanvasGroup>("zzz")->Alpha(), 0);
        EXPECT_FALSE(Get("coin")->IsActive());
        Wait(1.2);
    }
    EXPECT_GT(Get<Image>("gem")->Glow(), 0.3f);
    canvas->SetActive(false);
    EXPECT_EQ(Get<Image>("gem")->Glow(), 0.2f);
}

TEST_F(WidgetsTest, SafeDestructionHidesAtOnceAndDestroysAFrameLater) {
    Show(R"(<Image id="toast"/>)");
    const auto toast = Get("toast");
    const Tween tween = TweenUtils::DOScale(toast, 2, 1);
    Time::SetScale(0);
    UiSafeDestroy::DestroySceneObject(toast->Owner());
    EXPECT_FALSE(tween.IsAlive() || toast->IsActive());
    Step();
    EXPECT_FALSE(toast);
}

TEST_F(WidgetsTest, TheRouterSendsASwipeToThePagerOrThePage) {
    Show(R"(<ScrollRow id="pager"><Rect size="3000 100"/></ScrollRow>
            <ScrollView id="page"><Rect size="100 5000"/></ScrollView>
            <Image><SmartScrollInputRouter horizontalScroll="#pager" verticalScrolls="#page"/></Image>)");
    const auto moved = [&](const char* name) {
        return Get<ScrollView>(name)->Content()->AnchoredPosition() != Vec2(0);
    };
    finger.Drag({800, 500}, {500, 800});
    EXPECT_TRUE(moved("page") && !moved("pager"));
    finger.Drag({800, 500}, {300, 600});
    EXPECT_TRUE(moved("pager"));
    EXPECT_FALSE(Get<ScrollView>("pager")->IsDragging());
}

using BadgeTest = support::PlayerFixture;

TEST_F(BadgeTest, ShowsAnIconAWordOrACount) {
    using enum data::BadgeType;
    const auto canvas = Build("<Canvas><Badge/></Canvas>");
    const auto badge = canvas->GetComponentInChildren<menu::BadgeView>();
    const auto shown = [&]() -> std::string {
        if (const auto text = canvas->GetComponentInChildren<Text>()) return text->GetText();
        const auto image = canvas->GetComponentInChildren<Image>();
        return image ? image->GetSprite().Name() : "";
    };
    const std::tuple<data::BadgeType, std::optional<std::string>, const char*> cases[] = {
        {Upgrade, std::nullopt, "badges/upgrade"},
        {New, std::nullopt, "New"},
        {AlertWithCounter, "3", "3"},
        {Alert, "", "badges/alert"},
        {None, "3", ""}};
    for (const auto& [type, text, expected] : cases) {
        badge->UpdateBadge(type, {}, text);
        EXPECT_EQ(shown(), expected);
    }
}

using HapticsTest = support::PlayerFixture;

TEST_F(HapticsTest, VibratesOnlyWhileTheSettingIsOn) {
    for (const bool isOn : {false, true}) {
        data::CurrentProfile().settingData.hapticFeedback = isOn;
        app::HapticFeedBackManager::Feedback(isOn ? app::HapticPower::Heavy : app::HapticPower::Small);
    }
    EXPECT_THAT(platform::RecordingSystemUi::Of(Device()).vibrations,
                testing::ElementsAre(platform::HapticStrength::Heavy));
}

/// Three columns of 100-unit cells, in a viewport that is two rows high.
class GridTest : public support::InterfaceTest {
protected:
    GridTest() {
        Content::Provide("templates/test/Card.xml", "<Text/>");
        Show(R"(<ScrollView id="scroll" size="300 200" spacing="0">
                  <GridSection id="grid" size="300 1" cellSize="100" spacing="0" columns="0"/>
                </ScrollView><Image id="joker"/>)");
        grid = Get<VirtualizedGridSection>("grid");
    }

    void Configure(int items) {
        grid->Configure<Text>(Get<ScrollView>("scroll"), Prefab("test/Card"), items, [this](Ref<Text> card, int item) {
            card->SetText(std::to_string(item));
            ++binds;
        });
        Step(2);
    }
    std::string Shown() const {
        std::string items;
        for (const auto& card : grid->ActiveViews<Text>())
            items += card->GetText() + " ";
        return items;
    }

    Ref<VirtualizedGridSection> grid;
    int binds = 0;
};

TEST_F(GridTest, KeepsOnlyTheVisibleCellsOfTenThousandItems) {
    Configure(10'000);
    EXPECT_EQ(Shown(), "0 1 2 3 4 5 ");
    binds = 0;
    Step(5);
    EXPECT_EQ(binds, 0);

    for (int i = 100; i >= 0; --i) {
        Get<ScrollView>("scroll")->SetVerticalNormalizedPosition(i / 100.0f);
        Step();
        ASSERT_LE(grid->Owner()->ChildCount(), 9);
        ASSERT_GE(grid->ActiveCellCount(), 4);
    }
    EXPECT_EQ(Shown(), "9996 9997 9998 9999 ");
    EXPECT_TRUE(Get("scroll")->ContainsScreenPoint(Vec2(grid->ActiveViews<RectTransform>().back()->WorldCenter())));
}

TEST_F(GridTest, SupplementaryCellsTakeSlotsAndOutliveTheItems) {
    Configure(7);
    grid->SetSupplementaryItemCount(3, 1);
    grid->PositionSupplementaryCell(Get("joker"), 0);
    Step();
    EXPECT_EQ(Shown(), "0 1 2 3 4 ");
    EXPECT_EQ(grid->ActiveViews<RectTransform>().front()->AnchoredPosition(), Vec2(150, -50));
    EXPECT_EQ(Get("grid")->Size().y, 400);

    Configure(0);
    EXPECT_EQ(grid->Owner()->ChildCount(), 1);
    EXPECT_EQ(Get("joker")->AnchoredPosition(), Vec2(50, -50));
}

} // namespace
} // namespace foundation
