#include "app/AppUI.h"
#include "app/time/TimeManager.h"
#include "app/time/TimeScaleHandler.h"
#include "platform/DateSource.h"
#include "platform/Http.h"
#include "platform/Preferences.h"
#include "platform/Settings.h"
#include "sandbox/StandIn.h"
#include "support/GameTest.h"

namespace app {
namespace {

using support::Finger;

/// Answers the date endpoint with a body, and any other address with a "Date" header.
struct TimeServer : platform::Http {
    RequestId Send(platform::HttpRequest request, Callback onAnswer) override {
        urls.push_back(request.url);
        waiting.push_back(std::move(onAnswer));
        return urls.size();
    }
    void Abort(RequestId) override {}
    void Poll() override {
        for (const Callback& answer : std::exchange(waiting, {}))
            answer({200, {{"Date", "Mon, 10 Jun 2024 06:13:20 GMT"}}, body});
    }

    std::string body;
    std::vector<std::string> urls;
    std::vector<Callback> waiting;
};

class TrustedClock : public support::GameTest {
protected:
    TrustedClock() { support::BootToEmptyScene(*this); }

    sandbox::StandIn& DateService() { return sandbox::As<sandbox::StandIn>(Device().date); }
    static bool Online() { return TimeManager::IsOnline().Value(); }
    TaskHandle OpenPrompt(CancellationToken token = {}) {
        DateService().failing = true;
        const TaskHandle init = StartDetached(Discard(TimeManager::Instance()->Init(true, token)));
        EXPECT_TRUE(WaitUntil([] { return Finger::CanPress("choice/confirm"); }));
        return init;
    }
};

TEST_F(TrustedClock, FollowsTheDateEndpointAndFallsBackOnTheHeader) {
    const auto server = std::make_shared<TimeServer>();
    Device().http = server;
    Device().pollables.push_back(server);
    Device().settings->Set("time.url", "https://time.test");
    Device().settings->Set("time.header_url", "https://page.test");

    server->body = "86400";
    Await(WhenAll(Discard(TimeManager::Instance()->Init(false)), Discard(TimeManager::Instance()->Init(false))));
    EXPECT_THAT(server->urls, testing::ElementsAre("https://time.test/api/wexalornandroid/getcurrentdate"));
    EXPECT_EQ(TimeManager::UtcNow().ToUnixSeconds(), 86400);

    for (const char* nonsense : {"NaN", "1e300", "1,5", "<html>"}) {
        server->body = nonsense;
        EXPECT_TRUE(Await(TimeManager::Instance()->Init(false)));
        EXPECT_EQ(TimeManager::UtcNow().ToUnixSeconds(), DateTime::Utc(2024, 6, 10, 6, 13, 20).ToUnixSeconds())
            << nonsense;
    }
}

TEST_F(TrustedClock, RetryAsksTheSourcesAgain) {
    const TaskHandle init = OpenPrompt();
    EXPECT_FALSE(Online());
    DateService().failing = false;
    finger.Tap("choice/confirm");
    Wait(1);
    EXPECT_FALSE(init.IsRunning());
    EXPECT_TRUE(Online());
}

TEST_F(TrustedClock, APlayerWhoAsksDuringAQuietRetryIsAnswered) {
    DateService().failing = true;
    DateService().delayFrames = 30;
    for (const bool isAsked : {false, true})
        StartDetached(Discard(TimeManager::Instance()->Init(isAsked)));
    EXPECT_TRUE(WaitUntil([] { return Finger::CanPress("choice/confirm"); }));
}

TEST_F(TrustedClock, PlayingOfflineTriesAgainEveryThreeMinutes) {
    OpenPrompt();
    finger.Tap("choice/cancel");
    Wait(2 * 180 - 1);
    DateService().failing = false;
    EXPECT_FALSE(Online());
    Wait(2);
    EXPECT_TRUE(Online());
}

TEST_F(TrustedClock, ADateIsTrustedFromItsAnswerUntilThePlayerLeavesOrTheDeviceJumps) {
    Await(TimeManager::Instance()->Init(false));
    EXPECT_TRUE(TimeManager::IsTrusted());

    DateService().delayFrames = 30;
    Application::SetFocused(false);
    EXPECT_FALSE(TimeManager::IsTrusted());
    Application::SetFocused(true);
    Step(10);
    Application::SetFocused(false);
    Wait(1);
    EXPECT_FALSE(TimeManager::IsTrusted()) << "the player was gone before the answer";
    EXPECT_TRUE(Online());
    Application::SetFocused(true);
    Wait(1);
    EXPECT_TRUE(TimeManager::IsTrusted());

    Time::SetVirtualDate(Time::DeviceUtcNow().AddDays(1));
    EXPECT_FALSE(TimeManager::IsTrusted());
    Wait(1);
    EXPECT_TRUE(TimeManager::IsTrusted()) << "the server was asked again";
}

TEST_F(TrustedClock, AnAnswerThatWaitedWhileTheDeviceSleptIsAskedForAgain) {
    const auto server = std::make_shared<TimeServer>();
    Device().http = server;
    Device().settings->Set("time.url", "https://time.test");
    const TaskHandle init = StartDetached(Discard(TimeManager::Instance()->Init(false)));
    ASSERT_TRUE(WaitUntil([&] { return !server->waiting.empty(); }));
    server->body = std::to_string(Time::DeviceUtcNow().ToUnixSeconds());
    Time::SetVirtualDate(Time::DeviceUtcNow().AddHours(8));
    server->Poll();
    ASSERT_TRUE(WaitUntil([&] { return !server->waiting.empty(); })) << "the date of eight hours ago was taken";
    server->body = std::to_string(Time::DeviceUtcNow().ToUnixSeconds());
    server->Poll();
    EXPECT_TRUE(WaitUntil([&] { return !init.IsRunning(); }));
    EXPECT_LT(std::abs((TimeManager::UtcNow() - Time::DeviceUtcNow()).TotalMinutes()), 1);
}

TEST_F(TrustedClock, APromptThatIsReplacedDestroyedOrCancelledEndsTheSynchronisation) {
    TaskHandle init = OpenPrompt();
    AppUI::Instance()->ShowConfirmationPanel("Warning", {}, {}, "Exit", "Continue");
    Step(2);
    EXPECT_FALSE(init.IsRunning());
    finger.Tap("choice/cancel");

    const CancellationSource source;
    init = OpenPrompt(source.Token());
    source.Cancel();
    Step(2);
    EXPECT_FALSE(init.IsRunning());
    EXPECT_FALSE(Finger::Find("choice"));

    init = OpenPrompt();
    Scenes::Load("Empty");
    Step(3);
    EXPECT_FALSE(init.IsRunning());
}

using GameSpeed = support::GameTest;
using enum TimeScaleState;

TEST_F(GameSpeed, TheMenuRunsAtOneAndElsewhereThePreferredSpeedReturnsAfterAPause) {
    BootTo(SceneType::MainMenu);
    TimeScaleHandler::Instance()->ApplyTemporaryGameSpeed(Paused);
    EXPECT_EQ(Time::Scale(), 1);

    Reinstall();
    support::BootToEmptyScene(*this);
    const Ref<TimeScaleHandler> speed = TimeScaleHandler::Instance();
    EXPECT_EQ(speed->ToggleGameSpeed(), Double);
    speed->ApplyTemporaryGameSpeed(Paused);
    speed->ApplyPreferredGameSpeed();
    EXPECT_EQ(Time::Scale(), 1.75f);
    EXPECT_EQ(speed->ToggleGameSpeed(), Normal);
    EXPECT_EQ(Time::Scale(), 1.1f);
}

TEST_F(GameSpeed, TimeRunsAgainOnceNobodyHoldsIt) {
    support::BootToEmptyScene(*this);
    const Ref<TimeScaleHandler> speed = TimeScaleHandler::Instance();
    TimeHold panel = TimeScaleHandler::HoldTime();
    {
        const TimeHold popup = TimeScaleHandler::HoldTime();
        panel = TimeScaleHandler::HoldTime();
        speed->SetPreferredGameSpeed(Double);
        EXPECT_EQ(Time::Scale(), 0);
    }
    EXPECT_EQ(Time::Scale(), 0);
    panel.Release();
    EXPECT_EQ(Time::Scale(), 1.75f);
}

TEST_F(GameSpeed, AStoredSpeedThatIsInvalidOrNoLongerPaidForIsRepaired) {
    support::BootToEmptyScene(*this);
    for (const auto& [stored, repaired] : {std::pair(Paused, Normal), std::pair(Triple, Double)}) {
        Device().preferences->SetInt("PreferredGameSpeed", int(stored));
        TimeScaleHandler::Instance()->LoadPreferredGameSpeed();
        EXPECT_EQ(TimeScaleHandler::Instance()->GetGameSpeed(), repaired);
        EXPECT_EQ(Device().preferences->GetInt("PreferredGameSpeed"), int(repaired));
    }
}

} // namespace
} // namespace app
