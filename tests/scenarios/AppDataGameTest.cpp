/*
 * Follows the game's clock and connection as the application loses and regains focus, in the menu
 * and in a battle. The tests steer the sandbox date service through its offset and failure switch,
 * let game time pass, and then look at the online flag, the question to the player and the loading
 * screen. The last test puts an event into the remote values file before the boot.
 */
#include "app/AppUI.h"
#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "sandbox/online/DeviceDate.h"
#include "sandbox/online/FileRemoteValues.h"
#include "support/BattleDriver.h"
#include "support/GameTest.h"

namespace data {
namespace {

class AppDataGame : public support::GameTest {
protected:
    sandbox::DeviceDate& TimeService() { return sandbox::As<sandbox::DeviceDate>(Device().date); }
    static bool IsOnline() { return app::TimeManager::IsOnline().Value(); }
    static bool IsAsking() { return app::AppUI::Instance()->SecondaryQuestionId() != 0; }

    void LeaveAndReturn() {
        Application::SetFocused(false);
        Application::SetFocused(true);
    }
};

TEST_F(AppDataGame, ReturningSynchronisesTheClockWithoutASign) {
    BootTo(foundation::SceneType::MainMenu);
    const DateTime before = app::TimeManager::UtcNow();
    // The shift of two hours is far above the one hour checked below, so the second spent waiting
    // cannot explain the jump.
    TimeService().offsetSeconds = 7200;
    LeaveAndReturn();
    EXPECT_FALSE(Navigation().IsShowLoading());
    Wait(1);
    EXPECT_GT(app::TimeManager::UtcNow(), before + TimeSpan::FromHours(1));
}

TEST_F(AppDataGame, AFailedReconnectAsksThePlayerAndNeverHoldsTheScreen) {
    BootTo(foundation::SceneType::MainMenu);
    TimeService().failing = true;
    LeaveAndReturn();
    ASSERT_TRUE(WaitUntil(IsAsking, 14));
    // Losing focus must withdraw both the question and the loading screen.
    Application::SetFocused(false);
    Wait(1);
    EXPECT_FALSE(IsAsking());
    EXPECT_FALSE(Navigation().IsShowLoading());

    Application::SetFocused(true);
    EXPECT_TRUE(Navigation().IsShowLoading());
    // The second failure in a row ends without a question; only the warning tells of it.
    Wait(16);
    EXPECT_FALSE(IsAsking());
    EXPECT_FALSE(Navigation().IsShowLoading());
    EXPECT_THAT(warnings, testing::Contains(testing::HasSubstr("Focus reconnect finished offline")));

    Device().device->networkReachable = false;
    // The game needs a step while the network is off, or it would never see it come back.
    Step();
    Device().device->networkReachable = true;
    TimeService().failing = false;
    Step();
    EXPECT_TRUE(Navigation().IsShowLoading());
    Wait(1);
    EXPECT_TRUE(IsOnline());
    EXPECT_FALSE(Navigation().IsShowLoading());
}

TEST_F(AppDataGame, AFailedReconnectInABattleIsTriedAgainWithoutAQuestion) {
    support::BattleDriver(*this).Start();
    TimeService().failing = true;
    LeaveAndReturn();
    Wait(30);
    EXPECT_FALSE(IsOnline());
    TimeService().failing = false;
    EXPECT_TRUE(WaitUntil(IsOnline, 30));
    EXPECT_FALSE(IsAsking());
}

TEST_F(AppDataGame, ARemoteEventIsRunningAfterTheStart) {
    Device().files->Replace(sandbox::FileRemoteValues::kFileName, R"({"events": {"events": [
        {"StartTime": "2026-01-01T00:00:00Z", "EndTime": "2027-01-01T00:00:00Z", "EventType": 2}]}})");
    BootTo(foundation::SceneType::MainMenu);
    EXPECT_TRUE(AppData::Instance()->isXMasEventActive());
    EXPECT_FALSE(AppData::Instance()->isHalloweenEventActive());
}

} // namespace
} // namespace data
