#include "support/InterfaceTest.h"

#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "platform/headless/HeadlessWindow.h"

namespace engine {
namespace {

using platform::InputType;
using testing::HasSubstr;

const Vec2 kMiddle(540, 960);

class PointerTest : public support::InterfaceTest {
protected:
    void ShowButton(const std::string& objects) {
        Show(objects);
        Get<Button>("it")->onClick.Subscribe(canvas.Get(), [this] { ++clicks; });
    }
    void Inject(platform::InputEvent event) { platform::HeadlessWindow::Of(Device()).Inject(std::move(event)); }

    int clicks = 0;
};

class LeftHalfFilter : public Component, public IRaycastFilter {
public:
    bool IsRaycastLocationValid(Vec2 point) const override { return point.x < kMiddle.x; }
};

TEST_F(PointerTest, ATapWithinOneFrameClicksEvenWhilePaused) {
    ShowButton("<Button id='it'/>");
    Time::SetScale(0);
    Inject({InputType::FingerDown, 0, 540, 960});
    Inject({InputType::FingerUp, 0, 540, 960});
    Step();
    EXPECT_TRUE(Input::PointerPressed());
    Step();
    EXPECT_TRUE(Input::PointerReleased());
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, APressThatIsTakenAwayDoesNotClick) {
    ShowButton("<Button id='it'/>");
    const std::function<void()> interruptions[] = {[&] { finger.MoveTo({10, 10}); }, PointerRouter::CancelPresses,
                                                   [&] { Inject({InputType::FocusLost}); }};
    for (const auto& interrupt : interruptions) {
        finger.Down(kMiddle);
        EXPECT_TRUE(Get<Button>("it")->IsPressed());
        interrupt();
        finger.Up();
        Step();
        EXPECT_FALSE(Get<Button>("it")->IsPressed());
    }
    EXPECT_EQ(clicks, 0);
}

TEST_F(PointerTest, TheSecondTapOfADoubleTapIsNotMeantForAButtonsNewMeaning) {
    ShowButton("<Button id='it'/>");
    Get<Button>("it")->SetMeaning("free");
    Get<Button>("it")->onClick.Subscribe(canvas.Get(),
                                         [this] { Get<Button>("it")->SetMeaning(std::to_string(clicks)); });
    finger.Tap("it");
    Wait(0.1);
    finger.Tap(kMiddle);
    Wait(0.6);
    finger.Tap(kMiddle + Vec2(0, 100)); // just beside it
    Wait(0.6);
    finger.Tap(kMiddle);
    EXPECT_EQ(clicks, 1);
    Wait(1);
    finger.Tap("it");
    EXPECT_EQ(clicks, 2);

    canvas->SetActive(false);
    Wait(1);
    canvas->SetActive(true);
    Get<Button>("it")->SetMeaning("50");
    finger.Tap("it");
    EXPECT_EQ(clicks, 3) << "nobody had seen the old one";
}

TEST_F(PointerTest, TheSecondTapOfADoubleTapIsNotMeantForWhatHasComeUpThere) {
    ShowButton("<Button id='it'/><Button id='cover' active='false'/>");
    const Ref<Button> cover = Get<Button>("cover");
    int closed = 0;
    Get<Button>("it")->onClick.Subscribe(canvas.Get(), [cover] { cover->SetActive(true); });
    cover->onClick.Subscribe(canvas.Get(), [&closed, cover] {
        ++closed;
        cover->SetActive(false);
    });
    const auto tapTwice = [this] {
        finger.Tap(kMiddle);
        Wait(0.15);
        finger.Tap(kMiddle);
        Wait(0.5);
    };
    tapTwice();
    EXPECT_TRUE(cover->IsActive()) << "what it opened";
    tapTwice();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(cover->IsActive()) << "what lay below it";

    finger.Tap(kMiddle);
    finger.Tap(kMiddle + Vec2(100, 0));
    EXPECT_EQ(closed, 2) << "a quick tap elsewhere counts";
}

TEST_F(PointerTest, TapsThatBeganOnSomethingElseDoNothingThatCostsUntilTheyStop) {
    ShowButton("<Button id='it'/><Button id='cover'/>");
    const Ref<Button> cover = Get<Button>("cover");
    cover->onClick.Subscribe(canvas.Get(), [cover] { cover->SetActive(false); });
    const auto tapThrice = [this] {
        for (int tap = 0; tap < 3; ++tap) {
            finger.Tap(kMiddle);
            Wait(0.4);
        }
    };
    tapThrice();
    EXPECT_EQ(clicks, 2) << "what costs nothing is as quick as ever";

    Wait(1);
    cover->SetActive(true);
    Get<Button>("it")->SetMeaning("50");
    tapThrice();
    EXPECT_EQ(clicks, 2);
    Wait(0.6);
    tapThrice();
    EXPECT_EQ(clicks, 5);
}

TEST_F(PointerTest, TapsThatBeganOnASmallButtonOnItAreMeantForIt) {
    ShowButton("<Button id='it' size='400 400'><Button id='info' size='100 100'/></Button>");
    Get<Button>("it")->SetMeaning("50");
    finger.Tap("info");
    Wait(0.4);
    finger.Tap(kMiddle + Vec2(0, 90));
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, APriceThatHasComeUpUnderQuickTapsIsGreyUntilTheyStop) {
    ShowButton("<Button id='card'/><Button id='it' active='false'/>");
    Get<Button>("it")->SetMeaning("50");
    Get<Button>("card")->onClick.Subscribe(canvas.Get(), [this] { Get("it")->SetActive(true); });
    for (int tap = 0; tap < 4; ++tap) {
        finger.Tap(kMiddle);
        Wait(0.5);
    }
    EXPECT_EQ(clicks, 0);
    EXPECT_TRUE(Get<Button>("it")->IsDrawnGrey());
    Wait(0.5);
    EXPECT_FALSE(Get<Button>("it")->IsDrawnGrey());
    finger.Tap(kMiddle);
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, AHastyTapOnAGreyButtonOnlyMakesItWaitLonger) {
    ShowButton("<Button id='it'/>");
    const Ref<Button> it = Get<Button>("it");
    it->SetMeaning("key");
    it->onClick.Subscribe(canvas.Get(), [it] {
        it->SetMeaning("gems");
        it->CoolDown(2);
    });
    for (const double pause : {0.5, 1.5, 1.5}) {
        finger.Tap(kMiddle);
        Wait(pause);
    }
    EXPECT_EQ(clicks, 1);
    Wait(0.6);
    finger.Tap(kMiddle);
    EXPECT_EQ(clicks, 2);
}

TEST_F(PointerTest, ImpatientTapsMayBeHeldOrStrayOrComeFromTwoThumbs) {
    struct Way {
        const char* name;
        double hold, pause;
        float sway;
    };
    for (const Way& way : {Way{"held", 0.2, 0.35, 0},
                           {"held long", 1, 0.35, 0},
                           {"straying", 0, 0.3, 50},
                           {"two thumbs", 0, 0.15, 100}}) {
        SCOPED_TRACE(way.name);
        clicks = 0;
        ShowButton("<Button id='it'/><Button id='cover'/>");
        const Ref<Button> it = Get<Button>("it"), cover = Get<Button>("cover");
        it->SetMeaning("50");
        it->onClick.Subscribe(canvas.Get(), [this, it] { it->SetMeaning(std::to_string(clicks)); });
        int rewards = 4;
        cover->onClick.Subscribe(canvas.Get(), [&rewards, cover] { cover->SetActive(--rewards > 0); });
        const auto tapOn = [&] {
            for (int tap = 0; tap < 12; ++tap) {
                finger.Hold(kMiddle + Vec2(tap % 2 ? way.sway : -way.sway, 0), way.hold);
                Wait(way.pause);
            }
        };
        tapOn();
        EXPECT_EQ(clicks, 0) << "what lay below the rewards";
        Wait(0.9);
        tapOn();
        EXPECT_EQ(clicks, 1) << "at the old price only";
        canvas->Destroy();
    }
}

TEST_F(PointerTest, AFrameThatHungDoesNotMakeQuickTapsSlow) {
    ShowButton("<Button id='it'/><Button id='cover'/>");
    const Ref<Button> cover = Get<Button>("cover");
    cover->onClick.Subscribe(canvas.Get(), [cover] { cover->SetActive(false); });
    for (const char* meaning : {"", "50"}) { // A double tap, and one of many impatient taps.
        cover->SetActive(true);
        Get<Button>("it")->SetMeaning(meaning);
        finger.Tap(kMiddle);
        if (*meaning) Wait(0.3);
        GetEngine().Step(0.5f);
        finger.Tap(kMiddle);
        EXPECT_EQ(clicks, 0) << meaning;
        Wait(1);
    }
}

TEST_F(PointerTest, ThreeWindowsCloseInOneCornerWithinASecond) {
    Show("<Button id='first'/><Button id='second'/><Button id='third'/>");
    int closed = 0;
    for (const char* id : {"first", "second", "third"}) {
        const Ref<Button> close = Get<Button>(id);
        close->onClick.Subscribe(canvas.Get(), [&closed, close] {
            ++closed;
            close->SetActive(false);
        });
    }
    for (int tap = 0; tap < 3; ++tap) {
        finger.Hold(kMiddle, 0.07);
        Wait(0.25);
    }
    EXPECT_EQ(closed, 3);
}

TEST_F(PointerTest, AButtonMayBeDestroyedInItsClickOrUnderTheFinger) {
    ShowButton("<Button id='it'/>");
    Get<Button>("it")->onClick.Subscribe(canvas.Get(), [this] { canvas->Destroy(); });
    finger.Tap("it");
    EXPECT_FALSE(canvas);

    ShowButton("<Button id='it'/>");
    finger.Down(kMiddle);
    canvas->Destroy();
    finger.MoveTo(kMiddle + 50.0f, 0.1);
    finger.Up();
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, WhatCannotBePressedSaysWhy) {
    const std::pair<std::string, std::string> cases[] = {
        {"<Button id='it'/><Panel id='veil' style='dimmer'/>", "covered by Canvas/veil"},
        {"<Button id='it' offset='2000 0'/>", "off screen"},
        {"<Rect anchor='top' size='100'><Mask/><Button id='it' offset='0 -910'/></Rect>", "off screen"},
        {"<Button id='it' interactable='false'/>", "disabled"},
        {"<Rect><CanvasGroup interactable='false'/><Button id='it'/></Rect>", "disabled"},
        {"<Rect><CanvasGroup blocksRaycasts='false'/><Button id='it'/></Rect>", "takes no touches"},
        {"<Button id='it' active='false'/>", "hidden"}};
    for (const auto& [objects, reason] : cases) {
        ShowButton(objects);
        EXPECT_THAT(finger.WhyNotPressable(Get("it")), HasSubstr(reason));
        EXPECT_THROW(finger.Tap("it"), support::CannotPress);
        finger.Tap(kMiddle);
        canvas->Destroy();
    }
    EXPECT_EQ(clicks, 0);
}

TEST_F(PointerTest, SortingOrderAndFiltersDecideWhatIsHit) {
    Show(R"(<Button id="lifted" anchor="top"><Canvas attach="true" sortingOrder="5"/></Button>
            <Button id="under"/><Panel id="veil" style="dimmer"/>)");
    EXPECT_TRUE(finger.CanPress("lifted"));
    Get("veil")->Owner()->AddComponent<LeftHalfFilter>();
    EXPECT_THAT(PointerRouter::RaycastAll({500, 960}),
                testing::ElementsAre(Get("veil")->Owner(), Get("under")->Owner()));
    EXPECT_EQ(PointerRouter::Raycast({600, 960}), Get("under")->Owner());
}

TEST_F(PointerTest, AWorldCanvasIsTouchedThroughTheCameraOnceItAsks) {
    Build(R"(<Object rotation="45 30 0"><Camera/></Object>)");
    canvas = Build(R"(<Canvas mode="World" size="400" scale="0.01" position="1 -3 0"><Toggle id="it"/></Canvas>)");
    Step();
    EXPECT_FALSE(finger.CanPress("it"));
    canvas->GetComponent<Canvas>()->SetReceivesTouches(true);
    finger.Tap("it");
    EXPECT_TRUE(Get<Toggle>("it")->IsOn());
    EXPECT_EQ(canvas->GetTransform()->Position(), Vec3(1, -3, 0));
}

TEST_F(PointerTest, TwoFingersPressTwoButtons) {
    ShowButton("<Button id='it'/><Toggle id='other' anchor='top'/>");
    Inject({InputType::FingerDown, 7, 540, 50});
    finger.Tap(kMiddle);
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(Get<Toggle>("other")->IsPressed());
    Inject({InputType::FingerUp, 7, 540, 50});
    Step();
    EXPECT_TRUE(Get<Toggle>("other")->IsOn());
}

TEST_F(PointerTest, APinchIsTwoFingersMovingApart) {
    class Gauge : public Component {
    public:
        void OnFrame() override {
            if (Input::TouchCount() == 2)
                growth += (Input::Touches()[1].deltaPosition - Input::Touches()[0].deltaPosition).x;
        }
        float growth = 0;
    };
    const Ref<Gauge> gauge = SceneObject::Create("Gauge")->AddComponent<Gauge>();
    finger.Pinch(kMiddle, 100, 400);
    Step();
    EXPECT_NEAR(gauge->growth, 300, 0.01);
    EXPECT_EQ(Input::TouchCount(), 0);
}

TEST_F(PointerTest, NestedScrollViewsTakeTheirOwnDirectionAndCancelTheClick) {
    ShowButton(R"(<ScrollRow id="pager" spacing="0">
                    <ScrollView id="list" size="1080 0"><Button id="it" size="0 4000"/><Button id="last"/></ScrollView>
                    <Rect size="1080 0"/>
                  </ScrollRow>)");
    const Ref<ScrollView> pager = Get<ScrollView>("pager");
    const Ref<ScrollView> list = Get<ScrollView>("list");

    finger.Down(kMiddle);
    finger.MoveTo(kMiddle + Vec2(0, 200));
    finger.Up();
    EXPECT_LT(list->VerticalNormalizedPosition(), 1) << "a flick within a frame scrolls too";

    finger.Swipe(kMiddle, kMiddle + Vec2(30, 200));
    const float released = list->VerticalNormalizedPosition();
    Wait(0.3);
    EXPECT_LT(list->VerticalNormalizedPosition(), released - 0.05f);
    EXPECT_EQ(pager->HorizontalNormalizedPosition(), 0);
    pager->SetEnabled(false);
    const float still = list->VerticalNormalizedPosition();
    finger.Down(kMiddle);
    finger.MoveTo(kMiddle + Vec2(120, 100));
    EXPECT_EQ(list->VerticalNormalizedPosition(), still) << "whoever turns the pages takes the finger only now";
    finger.Up();
    pager->SetEnabled(true);

    finger.Drag(kMiddle, kMiddle + Vec2(300, 30));
    EXPECT_LT(pager->HorizontalNormalizedPosition(), 0);
    Wait(1.5);
    EXPECT_NEAR(pager->HorizontalNormalizedPosition(), 0, 1e-4);
    EXPECT_EQ(clicks, 0);

    EXPECT_FALSE(finger.CanPress("last"));
    finger.ScrollTo(Get("last"));
    EXPECT_TRUE(finger.CanPress("last"));
    finger.TurnWheel(kMiddle, 100);
    EXPECT_EQ(list->VerticalNormalizedPosition(), 1);
}

TEST_F(PointerTest, AFingerThatStopsAGlidingListPressesNothing) {
    ShowButton("<ScrollView><Button id='it' size='0 9000'/></ScrollView>");
    finger.Swipe(kMiddle, kMiddle + Vec2(0, 200));
    Wait(0.2);
    finger.Tap(kMiddle);
    EXPECT_EQ(clicks, 0);
    Wait(0.3);
    finger.Tap(kMiddle);
    EXPECT_EQ(clicks, 1);
}

TEST_F(PointerTest, AFlickThatFitsIntoASlowFrameStillMoves) {
    ShowButton("<ScrollView id='list'><Button id='it' size='0 9000'/></ScrollView>");
    const auto slowFrame = [this] { GetEngine().Step(0.1f); };
    Inject({InputType::FingerDown, 0, 540, 960});
    slowFrame();
    Inject({InputType::FingerMove, 0, 540, 700});
    Inject({InputType::FingerUp, 0, 540, 460});
    Inject({InputType::FingerDown, 0, 540, 460});
    slowFrame();
    slowFrame();
    EXPECT_GT(Get<ScrollView>("list")->Velocity().y, 1000);
    slowFrame();
    EXPECT_TRUE(Input::PointerPressed()) << "what the finger did next is not lost";
    EXPECT_EQ(clicks, 0);
}

TEST_F(PointerTest, TogglesSlidersAndDropdownsTakeValues) {
    Show(R"(<Column>
              <Toggle id="toggle"/><Slider id="slider" maxValue="10" wholeNumbers="true"/>
              <Dropdown id="dropdown" options="Common Rare Epic"/>
            </Column>)");
    finger.Tap("toggle");
    EXPECT_TRUE(Get<Toggle>("toggle")->IsOn());
    finger.Tap("slider");
    EXPECT_EQ(Get<Slider>("slider")->Value(), 5);
    finger.Drag(finger.PointOn(Get("slider")), {1070, 0});
    EXPECT_EQ(Get<Slider>("slider")->Value(), 10);

    finger.TapWhenReady("dropdown");
    EXPECT_FALSE(finger.CanPress("toggle"));
    finger.Tap("DropdownList/Epic");
    EXPECT_EQ(Get<Dropdown>("dropdown")->Value(), 2);
    EXPECT_TRUE(finger.CanPress("toggle"));
}

TEST_F(PointerTest, AnInputFieldEditsWholeCharactersWhileItHasTheFocus) {
    Show("<Column><InputField id='name' characterLimit='4'/><InputField id='count' contentType='Integer'/></Column>");
    finger.Tap("name");
    finger.Type("Жukی!");
    finger.PressKey(platform::Key::Backspace);
    finger.PressKey(platform::Key::Home);
    finger.PressKey(platform::Key::Delete);
    finger.Tap("count");
    EXPECT_TRUE(platform::HeadlessWindow::Of(Device()).IsTextInputOn());
    finger.Type("-1a2-.");
    finger.PressKey(platform::Key::Enter);
    finger.Type("9");
    EXPECT_EQ(Get<InputField>("name")->GetText(), "uk");
    EXPECT_EQ(Get<InputField>("count")->GetText(), "-12");
    EXPECT_FALSE(platform::HeadlessWindow::Of(Device()).IsTextInputOn());
}

} // namespace
} // namespace engine
