#include "online/notifications/DeviceNotifier.h"

#include "foundation/text/Utf8.h"
#include "platform/Notifications.h"
#include "platform/Platform.h"

#include <cmath>

namespace online {
namespace {

using platform::NotificationPermission;
using platform::Notifications;
using platform::NotificationStatus;

std::string Tagged(std::string_view line) {
    return fmt::format("[LocalNotificationManager] {}", line);
}

std::string_view NameOf(NotificationPermission permission) {
    static constexpr std::array kNames = {"NotRequested",       "Allowed",        "Denied",
                                          "DeniedDontAskAgain", "RequestPending", "NotificationsBlockedForApp"};
    return kNames.at(static_cast<size_t>(permission));
}

} // namespace

int32_t DeviceNotifier::ToInternalId(std::string_view id) {
    if (id.empty()) return 1;
    uint32_t hash = 17;
    for (const char16_t unit : Utf8::ToUtf16(id))
        hash = hash * 31 + unit;
    return static_cast<int32_t>(std::max(hash, 1u));
}

void DeviceNotifier::Schedule(const std::string& id, std::string title, std::string message, TimeSpan untilFired) {
    Use("schedule", [&](Notifications& service) {
        // Counted from the device's own now, so that a wrong clock does not move the moment.
        const double delay = std::max(1.0, std::ceil(untilFired.TotalSeconds()));
        const DateTime fireTime = Time::DeviceUtcNow().AddSeconds(delay);
        service.Schedule({.id = ToInternalId(id),
                          .channelId = DefaultChannelId,
                          .title = std::move(title),
                          .message = std::move(message),
                          .fireTime = fireTime.ToUnixSeconds()});
        Log::Info(Tagged(fmt::format("Scheduled notif {} (id {}) in {:.0f}s (local {})", id, ToInternalId(id), delay,
                                     fireTime.ToLocal().ToString())));
    });
}

void DeviceNotifier::Cancel(const std::string& id) {
    Use("cancel", [&](Notifications& service) {
        service.Cancel(ToInternalId(id));
        Log::Info(Tagged(fmt::format("Cancelled notif {} (id {})", id, ToInternalId(id))));
    });
}

void DeviceNotifier::CancelAll() {
    Use("cancel", &Notifications::CancelAll);
}

void DeviceNotifier::CancelAllShown() {
    Use("cancel", &Notifications::CancelAllShown);
}

bool DeviceNotifier::IsStillScheduled(const std::string& id) {
    auto status = NotificationStatus::Unavailable;
    Use("status check", [&](Notifications& service) { status = service.StatusOf(ToInternalId(id)); });
    return status == NotificationStatus::Scheduled || status == NotificationStatus::Unavailable;
}

void DeviceNotifier::RequestPermission() {
    Use("permission request", &Notifications::RequestPermission);
}

bool DeviceNotifier::IsPermissionPending() {
    auto permission = NotificationPermission::NotRequested;
    Use("permission request", [&](Notifications& service) { permission = service.Permission(); });
    return permission == NotificationPermission::RequestPending;
}

void DeviceNotifier::LogPermission() {
    Use("permission request", [](Notifications& service) {
        Log::Info(Tagged(fmt::format("Notification permission result: {}", NameOf(service.Permission()))));
    });
}

void DeviceNotifier::RequestIgnoreBatteryOptimizations() {
    Use("RequestIgnoreBatteryOptimizations", [](Notifications& service) {
        if (service.IsIgnoringBatteryOptimizations())
            return Log::Info(Tagged("Already ignoring battery optimizations."));
        service.RequestIgnoreBatteryOptimizations();
        Log::Info(Tagged("Requested ignore battery optimizations."));
    });
}

void DeviceNotifier::Use(std::string_view operation, const std::function<void(Notifications&)>& action) {
    const auto service = Device().notifications;
    if (!service) return;
    try {
        if (!_androidInitialized) {
            service->Initialize();
            if (!service->HasChannel(DefaultChannelId)) {
                service->RegisterChannel({DefaultChannelId, DefaultChannelName, DefaultChannelDescription});
            }
            _androidInitialized = true;
        }
        action(*service);
    } catch (const std::exception& error) {
        Log::Warning(Tagged(fmt::format("{} failed: {}", operation, error.what())));
    }
}

} // namespace online
