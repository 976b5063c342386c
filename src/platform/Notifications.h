#pragma once

#include <cstdint>
#include <string>

namespace platform {

enum class NotificationPermission {
    NotRequested,
    Allowed,
    Denied,
    DeniedDontAskAgain,
    RequestPending,
    NotificationsBlockedForApp,
};

enum class NotificationStatus { Unavailable, Unknown, Scheduled, Delivered };

struct NotificationChannel {
    static constexpr int kDefaultImportance = 3;

    std::string id = {};
    std::string name = {};
    std::string description = {};
    int importance = kDefaultImportance;
    bool bypassDoNotDisturb = false;
    bool showBadge = false;
    bool lights = false;
    bool vibration = false;
    bool privateOnLockScreen = true;
};

struct Notification {
    /// Replaces an earlier notification of the same number.
    std::int32_t id = 0;
    std::string channelId = {};
    std::string title = {};
    std::string message = {};
    /// Seconds since 1970, by the device's clock.
    std::int64_t fireTime = 0;
    bool showInForeground = false;
    bool cancelOnTap = true;
};

/// The device's local notifications. Any call may throw.
class Notifications {
public:
    virtual ~Notifications() = default;

    virtual void Initialize() = 0;
    virtual bool HasChannel(const std::string& id) const = 0;
    virtual void RegisterChannel(const NotificationChannel& channel) = 0;

    /// Asks the player, unless that has happened. `Permission` is RequestPending until they answer.
    virtual void RequestPermission() = 0;
    virtual NotificationPermission Permission() const = 0;

    virtual void Schedule(const Notification& notification) = 0;
    virtual NotificationStatus StatusOf(std::int32_t id) const = 0;
    /// Scheduled or shown.
    virtual void Cancel(std::int32_t id) = 0;
    virtual void CancelAll() = 0;
    virtual void CancelAllShown() = 0;

    virtual bool IsIgnoringBatteryOptimizations() const = 0;
    virtual void RequestIgnoreBatteryOptimizations() = 0;
};

} // namespace platform
