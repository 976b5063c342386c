#include "app/time/TimeManager.h"
#include "engine/assets/Content.h"
#include "foundation/text/StringTables.h"
#include "online/notifications/LocalNotificationManager.h"
#include "platform/Preferences.h"
#include "sandbox/online/FileNotifications.h"
#include "support/EngineTest.h"

namespace online {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class Notifications : public support::EngineTest {
protected:
    Notifications() { Boot(); }

    // The scene must be provided before it is loaded, and the two steps let the load and the
    // manager's start take effect. Manager() dereferences the instance, so it depends on this
    // having run.
    void Boot() {
        Content::Provide("scenes/Preload.xml", "<Scene><Object><LocalNotificationManager/></Object></Scene>");
        Scenes::Load("Preload");
        Step(2);
    }
    static LocalNotificationManager& Manager() { return *LocalNotificationManager::Instance(); }
    sandbox::FileNotifications& Phone() { return sandbox::As<sandbox::FileNotifications>(Device().notifications); }
    const platform::Notification& Pending(const std::string& id) {
        return Phone().All().at(DeviceNotifier::ToInternalId(id));
    }
    std::string Stored() { return Device().preferences->GetString("ScheduledLocalNotifications"); }

    static void ScheduleChest(const std::string& id, double hours) {
        Manager().ScheduleNotification(Manager().FindDefinition(TriggerType::ChestUnlocked),
                                       app::TimeManager::UtcNow().AddHours(hours), id, "ProfileChapter");
    }
    // Measures from the device clock in whole hours, dropping any fraction. The multiset sorts the
    // result and keeps duplicates, so a reminder scheduled twice would show up.
    std::multiset<int64_t> HoursAhead() {
        std::multiset<int64_t> hours;
        for (const auto& [id, entry] : Phone().All()) {
            hours.insert((entry.fireTime - Time::DeviceUtcNow().ToUnixSeconds()) / 3600);
        }
        return hours;
    }
};

// The hash starts at 17 and does hash * 31 + unit: "abc" gives 624, 19442, then 602801. Empty text
// is a special case giving 1, not 17. The emoji counts as two surrogate units, and longer ids wrap
// into negative 32-bit values.
TEST(NotificationIds, HashUtf16UnitsAndWrap) {
    EXPECT_EQ(DeviceNotifier::ToInternalId(""), 1);
    EXPECT_EQ(DeviceNotifier::ToInternalId("abc"), 602801);
    EXPECT_EQ(DeviceNotifier::ToInternalId("\U0001F600"), (17 * 31 + 0xD83D) * 31 + 0xDE00);
    EXPECT_EQ(DeviceNotifier::ToInternalId("chest_unlocked"), -880945998);
}

TEST_F(Notifications, LeavingSchedulesTheRemindersAndReturningOrStartingCancelsThem) {
    Application::SetFocused(false);
    EXPECT_THAT(HoursAhead(), ElementsAre(3, 22, 46, 96, 168, 336, 720));
    Application::SetFocused(true);
    EXPECT_THAT(HoursAhead(), IsEmpty());
    EXPECT_THAT(Stored(), HasSubstr(R"("Notifications":[])"));

    // The first definition is the three-hour reminder, so only that entry is gone from the next
    // list. Restarting counts as leaving and schedules the rest.
    Manager().notificationDefinitions.at(0).enabled = false;
    Restart();
    EXPECT_THAT(HoursAhead(), ElementsAre(22, 46, 96, 168, 336, 720));
    Boot();
    EXPECT_THAT(HoursAhead(), IsEmpty());
}

TEST_F(Notifications, TheSameIdIsReplacedAndAWrongDeviceClockDoesNotMoveIt) {
    // Server time now runs 72 hours ahead of the device. Using it unconverted would put the second
    // chest at 77 hours instead of 5.
    app::TimeManager::SetServerTime(Time::DeviceUtcNow().AddDays(3));
    ScheduleChest("chest_1", 2);
    ScheduleChest("chest_1", 5);
    EXPECT_THAT(HoursAhead(), ElementsAre(5));
    // A time already past is moved to one second from now rather than dropped.
    ScheduleChest("chest_1", -1);
    EXPECT_EQ(Pending("chest_1").fireTime, Time::DeviceUtcNow().ToUnixSeconds() + 1);
}

TEST_F(Notifications, WhatIsStillPendingSurvivesARestartAndFollowsTheLanguage) {
    ScheduleChest("fired", 1);
    ScheduleChest("pending", 9);
    EXPECT_EQ(Pending("pending").message, "Chapter is ready to open.");
    // Two hours pass while the game is down, so the one-hour entry is due and the nine-hour one is
    // not. The next boot drops the former from the stored list.
    Restart(TimeSpan::FromHours(2));
    Boot();
    EXPECT_THAT(Stored(), testing::Not(HasSubstr("fired")));

    // Two switches come before the next step, and the pending text must end up in the last
    // language chosen.
    StringTables::SetSelectedLocale("fr");
    StringTables::SetSelectedLocale("de");
    Step(2);
    EXPECT_EQ(Pending("pending").message, "Kapitel kann geöffnet werden.");
    EXPECT_THAT(Stored(), HasSubstr(R"("LocaleCode":"de")"));
}

TEST_F(Notifications, FailuresAreOnlyWarnings) {
    Phone().failing = true;
    ScheduleChest("chest_1", 1);
    EXPECT_THAT(warnings, Contains(HasSubstr("schedule failed")));
    // The entry is stored even though the phone refused it.
    EXPECT_THAT(Stored(), HasSubstr("chest_1"));

    Restart();
    // The damage is done between restart and boot so that the boot is what reads it. Unreadable
    // data is cleared, and a device without a notifier must still start.
    Device().preferences->SetString("ScheduledLocalNotifications", "{cut");
    Device().notifications.reset();
    Boot();
    EXPECT_THAT(warnings, Contains(HasSubstr("Could not restore")));
    EXPECT_EQ(Stored(), "");
}

} // namespace
} // namespace online
