/*
 * Declares a notification service whose only lasting state is its list of notifications. Channels,
 * the permission and the battery setting live in memory and start afresh with each object. Poll
 * has to be called regularly, as it runs the base's queued steps and saves changes.
 */
#pragma once

#include "platform/Notifications.h"
#include "sandbox/StandIn.h"

#include <map>
#include <set>

namespace platform {
class Files;
}

namespace sandbox {

/// Keeps notifications in sandbox/notifications.json and shows none; one whose time has come counts as shown.
/// While `failing`, scheduling and cancelling throw.
class FileNotifications : public StandIn, public platform::Notifications {
public:
    // Loads the saved notifications; a file that cannot be read or parsed is logged and leaves the
    // list empty.
    explicit FileNotifications(std::shared_ptr<platform::Files> files);
    // Saves what has changed since the last Poll.
    ~FileNotifications() override;

    /// What the player answers when asked.
    platform::NotificationPermission answer = platform::NotificationPermission::Allowed;

    // Refers to the live map, delivered notifications included, so it changes with later calls and
    // must not outlive this object.
    const std::map<std::int32_t, platform::Notification>& All() const { return notifications; }

    void Initialize() override {}
    bool HasChannel(const std::string& id) const override { return channels.contains(id); }
    // Only the id is kept, and registering it again changes nothing.
    void RegisterChannel(const platform::NotificationChannel& channel) override { channels.insert(channel.id); }
    void RequestPermission() override;
    platform::NotificationPermission Permission() const override { return permission; }
    void Schedule(const platform::Notification& notification) override;
    // An id that was never scheduled, or has been cancelled, is Unknown.
    platform::NotificationStatus StatusOf(std::int32_t id) const override;
    void Cancel(std::int32_t id) override;
    void CancelAll() override;
    void CancelAllShown() override;
    bool IsIgnoringBatteryOptimizations() const override { return ignoringBatteryOptimizations; }
    // Granted at once, without going through Later.
    void RequestIgnoreBatteryOptimizations() override { ignoringBatteryOptimizations = true; }
    void Poll() override;

private:
    void CancelWhere(const std::function<bool(std::int32_t)>& matches);
    void ThrowIfFailing() const;
    void Load();
    void SaveIfChanged();

    std::shared_ptr<platform::Files> files;
    // Schedule throws for a channel whose id is not in here.
    std::set<std::string> channels;
    std::map<std::int32_t, platform::Notification> notifications;
    platform::NotificationPermission permission = platform::NotificationPermission::NotRequested;
    bool ignoringBatteryOptimizations = false;
    // Set when a notification is added, replaced or removed, and cleared by SaveIfChanged.
    bool changed = false;
};

} // namespace sandbox
