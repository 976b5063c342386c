#pragma once

#include "foundation/scene/SceneSingleton.h"
#include "online/notifications/DeviceNotifier.h"
#include "online/notifications/NotificationDefinition.h"

namespace online {

/// Schedules the game's local notifications: comeback reminders whenever the player leaves, and the alerts that
/// timers ask for. It remembers what is pending, so that it can word it again in another language.
class LocalNotificationManager : public SceneSingleton<LocalNotificationManager> {
public:
    static constexpr const char* ScheduledNotificationsPrefsKey = "ScheduledLocalNotifications";

    /// When the scene gives none, those of design/Notifications.json.
    std::vector<NotificationDefinition> notificationDefinitions;

    /// The first definition of that trigger.
    std::optional<NotificationDefinition> FindDefinition(TriggerType trigger) const;

    /// Times are trusted UTC. An empty id stands for the definition's; "{chestName}" becomes the key's text.
    void ScheduleNotification(const std::optional<NotificationDefinition>& definition, DateTime fireTime,
                              const std::string& notificationId = {}, const std::string& chestNameKey = {});
    void CancelNotification(const std::string& notificationId);

    // Each of these replaces the earlier notification of its kind.
    void NotifyFreeOpalChestAvailable(DateTime fireTime);
    void ScheduleFreeOpalChestAt(DateTime fireTime) { NotifyFreeOpalChestAvailable(fireTime); }
    void ScheduleFreeOpalChestIfNeeded(DateTime cooldownEnd);
    void ScheduleDailyGemReadyAt(DateTime fireTime);
    void ScheduleOfflineEarningMaxedAt(DateTime fireTime);

    void CancelAllSessionReminders();
    void CancelAllNativeNotifications();
    void RemoveExpiredScheduledNotifications(DateTime now);
    void RequestPermissionIfNeeded();
    void RequestIgnoreBatteryOptimizations() { device.RequestIgnoreBatteryOptimizations(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAppFocus(bool hasFocus) override;
    void OnAppPause(bool paused) override;
    void OnAppQuit() override { ScheduleSessionReminders(); }

private:
    struct ScheduledNotification {
        std::string id;
        NotificationDefinition Definition;
        DateTime FireTimeUtc;
        std::string ChestNameLocalizationKey;
    };

    void Schedule(ScheduledNotification entry);
    void HandToDevice(const ScheduledNotification& entry);
    bool Cancel(const std::string& notificationId);
    void ScheduleSessionReminders();
    Task<> AskPermission();
    void OnLocaleChanged();
    Task<> RewordPending();
    void RestoreStore();
    void SaveStore() const;

    DeviceNotifier device;
    /// In the order they were first scheduled.
    std::vector<ScheduledNotification> _scheduledNotifications;
    std::string _scheduledLocaleCode;
    TaskHandle rewording;

    FIELDS(notificationDefinitions)
};

} // namespace online
