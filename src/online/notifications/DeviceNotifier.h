#pragma once

#include "foundation/Prelude.h"

namespace platform {
class Notifications;
}

namespace online {

/// The game's side of the device's notification service: its channel, its numbering and its failures, which are
/// logged and go no further. On a device without the service it does nothing.
class DeviceNotifier {
public:
    static constexpr const char* DefaultChannelId = "vrln_default_channel";
    static constexpr const char* DefaultChannelName = "General";
    static constexpr const char* DefaultChannelDescription = "Bastionfall notifications";

    /// The device's number for a notification id.
    static int32_t ToInternalId(std::string_view id);

    void Schedule(const std::string& id, std::string title, std::string message, TimeSpan untilFired);
    void Cancel(const std::string& id);
    void CancelAll();
    void CancelAllShown();
    /// Also true when the device cannot tell.
    bool IsStillScheduled(const std::string& id);

    void RequestPermission();
    bool IsPermissionPending();
    void LogPermission();
    void RequestIgnoreBatteryOptimizations();

private:
    /// Sets the service up if that is still to do, and runs the action on it.
    void Use(std::string_view operation, const std::function<void(platform::Notifications&)>& action);

    bool _androidInitialized = false;
};

} // namespace online
