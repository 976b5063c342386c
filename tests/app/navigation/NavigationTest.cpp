#include "app/AppUI.h"
#include "app/dialogs/HintUI.h"
#include "app/dialogs/LoadingView.h"
#include "app/media/VideoManager.h"
#include "app/popups/AdConfirmPopUp.h"
#include "app/popups/OfferPackView.h"
#include "app/time/TimeManager.h"
#include "engine/assets/Content.h"
#include "engine/input/Screen.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/chests/slots/ChestSlotsFullView.h"
#include "platform/Preferences.h"
#include "support/GameTest.h"

namespace app {
namespace {

using support::Finger;
using testing::ElementsAre;

struct Note : ScreenData {
    explicit Note(std::string text) : text(std::move(text)) {}
    std::string text;
};

std::vector<std::string> calls;

class ProbePopup : public UIPopup {
public:
    UIScreenName Name() const override { return screen; }
    void Show(ScreenDataPtr data) override { calls.push_back("show " + dynamic_cast<Note&>(*data).text); }
    void Hide() override { calls.push_back("hide " + Owner()->Name()); }

private:
    UIScreenName screen = UIScreenName::None;
    FIELDS(screen)
};
REGISTER_COMPONENT(ProbePopup)

constexpr UIScreenName A = UIScreenName::HintPopup;
constexpr UIScreenName B = UIScreenName::GuidePopup;

class Screens : public support::GameTest {
protected:
    Screens() {
        calls.clear();
        for (const auto& [screen, name] : {std::pair(A, "a"), std::pair(B, "b")}) {
            Content::Provide(
                fmt::format("templates/screens/{}.xml", screen),
                fmt::format(R"(<Rect name="{}"><ProbePopup screen="{}"/><Button id="ok"/></Rect>)", name, screen));
        }
        support::BootToEmptyScene(*this);
        Time::SetScale(0); // Everything here must work while the game is paused.
    }

    Ref<UIPopup> Show(UIScreenName name, std::string note, PopupMode mode = PopupMode::ForceShow) {
        return Navigation().ShowPopup(name, std::make_shared<Note>(std::move(note)), mode);
    }
    void Settle() { Wait(1); }
    void TapTint() { finger.Tap(Vec2(5, 5)); }
    static std::string TextAt(std::string_view path) { return Finger::Find(path)->GetComponent<Text>()->GetText(); }
};

TEST_F(Screens, AForceShownPopupHidesTheTopOneWhichReturnsWithItsData) {
    const Ref<UIPopup> first = Show(A, "1");
    Show(A, "ignored");
    Show(B, "2");
    Settle();
    EXPECT_FALSE(first->IsActive());

    TapTint();
    TapTint();
    Settle();
    EXPECT_THAT(calls, ElementsAre("show 1", "show 2", "hide b", "show 1"));
    EXPECT_TRUE(Finger::CanPress("a/ok"));
}

TEST_F(Screens, AStackedPopupLeavesTheOneBelowVisibleButDeaf) {
    const Ref<UIPopup> first = Show(A, "1");
    Show(B, "2", PopupMode::Stack);
    Settle();
    EXPECT_TRUE(first->IsActive());
    EXPECT_FALSE(Finger::CanPress("a/ok"));

    Await(Navigation().CloseTopPopupAsync());
    EXPECT_THAT(calls, ElementsAre("show 1", "show 2", "hide b"));
    EXPECT_TRUE(Finger::CanPress("a/ok"));
}

TEST_F(Screens, AQueuedPopupWaitsForItsTurn) {
    Show(A, "1", PopupMode::Queue);
    Show(B, "2", PopupMode::Queue);
    Show(B, "again", PopupMode::Queue);
    EXPECT_TRUE(Navigation().IsOpenPopup(B));
    EXPECT_THAT(calls, ElementsAre("show 1"));

    Await(Navigation().CloseTopPopupAsync());
    EXPECT_THAT(calls, ElementsAre("show 1", "hide a", "show 2"));
}

TEST_F(Screens, CloseAllHidesEveryPopupAndReportsOnce) {
    Show(A, "1");
    Show(B, "2", PopupMode::Queue);
    Object listener;
    int changes = 0;
    Navigation().onPopupChanged.Subscribe(&listener, [&] { ++changes; });
    Navigation().CloseAllPopups();
    Settle();
    EXPECT_THAT(calls, ElementsAre("show 1", "hide b", "hide a"));
    EXPECT_EQ(changes, 1);
    EXPECT_FALSE(Finger::Find("tint"));
}

TEST_F(Screens, APopupQueuedDuringCloseAllIsRevealed) {
    Show(A, "1");
    Navigation().CloseAllPopups();
    Show(B, "2", PopupMode::Queue);
    Settle();
    EXPECT_TRUE(Finger::CanPress("b/ok"));
}

TEST_F(Screens, APopupShownWhileItClosesOpensAgainWithTheNewContent) {
    Show(A, "1");
    Settle();
    Navigation().CloseTopPopup();
    Step(3);
    Show(A, "2");
    Settle();
    EXPECT_THAT(calls, ElementsAre("show 1", "hide a", "show 2"));
    EXPECT_TRUE(Finger::CanPress("a/ok"));

    int secondClosed = 0;
    Navigation().ShowError("first", [&] { Navigation().ShowError("second", [&] { ++secondClosed; }); });
    finger.TapWhenReady("ErrorViewPopup/ok");
    Settle();
    EXPECT_EQ(TextAt("ErrorViewPopup/message"), "second");
    EXPECT_EQ(secondClosed, 0);
    Wait(0.5);
    TapTint();
    Settle();
    EXPECT_EQ(secondClosed, 1);
}

TEST_F(Screens, APopupThatFollowsAnotherIsNotClosedByASecondTap) {
    Navigation().ShowError("first", [&] { Show(A, "next"); });
    Settle();
    Navigation().CloseTopPopup();
    while (!Navigation().IsOpenPopup(A))
        Step();
    TapTint();
    Settle();
    EXPECT_TRUE(Navigation().IsOpenPopup(A));
    EXPECT_TRUE(Finger::CanPress("a/ok"));
}

TEST_F(Screens, APopupWhoseOpeningWasStoppedBecomesUsable) {
    TweenUtils::DOKill(Show(A, "1")->Owner());
    Settle();
    EXPECT_TRUE(Finger::CanPress("a/ok"));
}

TEST_F(Screens, AMissingScreenOrOneOfTheWrongKindChangesNothing) {
    EXPECT_FALSE(Navigation().ShowPopup(UIScreenName::Splash));
    ExpectError("No UI screen prefab is registered for Splash.");
    EXPECT_FALSE(Navigation().ShowMenu(A));
    EXPECT_FALSE(Navigation().IsOpenAnyPopup());
}

TEST_F(Screens, TheAnimatedDialogTakesOneAnswerAndSurvivesBeingShownWhileItCloses) {
    int answers = 0;
    const auto ask = [&] {
        AppUI::Instance()->ShowConfirmationPanel(
            "Warning", "Exit", [&] { ++answers; }, [&] { ++answers; }, {}, "Exit", "Continue");
    };
    ask();
    Settle();
    const Vec2 confirm = Finger::PointOn(Finger::Find("dialog/confirm"));
    finger.Tap(confirm);
    finger.Tap(confirm);
    EXPECT_EQ(answers, 1);

    ask();
    Settle();
    finger.Tap("dialog/cancel");
    EXPECT_EQ(answers, 2);
}

TEST_F(Screens, ANewToastReplacesTheOldAndTheAdOverlayCanBeClosed) {
    ShowToast("one");
    Wait(2);
    ShowToast("two", Color::Clear());
    Wait(2);
    EXPECT_EQ(TextAt("toastText"), "two");
    Settle();
    EXPECT_FALSE(Finger::Find("toastText"));

    int closed = 0;
    Navigation().ShowLoading(true, ELoadingType::LoadingAd)->SetCloseAction([&] { ++closed; });
    finger.TapWhenReady("loading/close");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Navigation().IsShowLoading());
}

TEST_F(Screens, ALongToastStaysOnTheScreen) {
    ShowToast("one\ntwo\nthree\nfour\nfive");
    Wait(1);
    EXPECT_LT(RectTransform::Of(Finger::Find("toastBanner"))->ScreenRect().Max().y, Screen::Size().y);
}

TEST_F(Screens, TheAdPromptContinuesOnceAndAHintRunsItsAction) {
    int done = 0;
    const auto prompt = Prefab("app/AdTrackingPrompt").Instantiate<AdConfirmPopUp>();
    prompt->Init([&] { ++done; });
    finger.TapWhenReady("continue");
    prompt->OnTrackingAuthorizationRequestSent();
    EXPECT_EQ(done, 1);
    EXPECT_EQ(Device().preferences->GetInt("AcceptedAd"), 1);

    Prefab("app/Hint").Instantiate<HintUI>(Navigation().Owner())->UpdateView("Warning", "Continue", [&] { ++done; });
    finger.TapWhenReady("Hint/action");
    EXPECT_EQ(done, 2);
}

TEST_F(Screens, AnOfferPackFrameTakesItsButtonsOverAndCanOnlyBeDismissed) {
    Content::Provide("templates/Offer.xml", R"(<Canvas>
        <OfferPackView root="#pack" backgroundImage="#shade" exitButtons="#exit" buyButton="#buy"/>
        <Image id="shade" size="10"/>
        <Column id="pack" size="400"><Button id="buy" size="300 100"/><Button id="exit" size="300 100"/></Column>
      </Canvas>)");
    Time::SetScale(1);
    const auto view = Prefab("Offer").Instantiate<OfferPackView>();
    const Ref<SceneObject> pack = Finger::Find("pack");
    for (const Ref<Button>& button : pack->GetComponentsInChildren<Button>())
        button->onClick.Subscribe(view.Get(), [] { ADD_FAILURE() << "an earlier binding was left"; });
    view->InitView();
    EXPECT_FALSE(pack->IsActive());

    pack->SetActive(true);
    finger.TapWhenReady("pack/buy");
    EXPECT_TRUE(pack->IsActive());
    finger.TapWhenReady("pack/exit");
    EXPECT_FALSE(pack->IsActive());
    Settle();
    EXPECT_EQ(Finger::Find("shade")->GetComponent<Image>()->GetColor().a, 0);
}

TEST_F(Screens, EveryTowerHasADemonstrationAndAnUnknownOneFallsBack) {
    const auto player = Prefab("app/VideoPlayer").Instantiate<VideoManager>(Navigation().Owner());
    for (const TurretType tower : EnumValues<TurretType>()) {
        const VideoType type = VideoManager::GetVideoClipByTurretType(tower);
        EXPECT_EQ(player->PlayVideo(type).Path(), "demos/" + (tower == TurretType::None ? "Loading" : EnumName(tower)));
        Step();
    }
    EXPECT_EQ(VideoManager::GetVideoClipByTurretType(TurretType(13)), VideoType::None);
    EXPECT_EQ(VideoManager::GetVideoClipByAbilityType(AbilityType(9)), VideoType::EarthAttack);
}

TEST_F(Screens, TheFullSlotsWarningCanBeHiddenForExactlyADay) {
    int confirmed = 0;
    for (int i = 0; i < 2; ++i)
        Navigation().ShowSystemMessagePopup(SystemMessagePopupType::ChestSlotFull, [&] { ++confirmed; });
    finger.TapWhenReady("hideForDay");
    Wait(0.5);
    TapTint();
    Settle();
    EXPECT_EQ(confirmed, 0);

    TimeManager::EditUtcNow(int64_t(TimeSpan::FromHours(23.9).TotalMilliseconds()));
    EXPECT_TRUE(menu::ChestSlotsFullView::IsHiddenForDay());
    TimeManager::EditUtcNow(int64_t(TimeSpan::FromHours(0.1).TotalMilliseconds()));
    EXPECT_FALSE(menu::ChestSlotsFullView::IsHiddenForDay());

    for (const char* stored : {"soon", "9223372036854775807"}) {
        Device().preferences->SetString(menu::ChestSlotsFullView::HideUntilPrefsKey, stored);
        EXPECT_FALSE(menu::ChestSlotsFullView::IsHiddenForDay()) << stored;
    }
}

} // namespace
} // namespace app
