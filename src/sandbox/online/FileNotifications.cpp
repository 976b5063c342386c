/*
 * Keeps notifications in a map that is mirrored to a JSON file. The constructor loads the file,
 * scheduling and cancelling change the map and mark it as changed, and Poll or the destructor
 * writes it back. Delivery is not stored but worked out from the fire time and the device's clock.
 */
#include "sandbox/online/FileNotifications.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "platform/Files.h"

namespace sandbox {
namespace {

using platform::NotificationPermission;
using platform::NotificationStatus;

constexpr auto kFileName = "sandbox/notifications.json";

// Gives the platform's type the field list that the JSON conversion uses. A field missing from the
// list would not survive a restart.
struct StoredNotification : platform::Notification {
    FIELDS(id, channelId, title, message, fireTime)
};

void Warn(const std::exception& error) {
    engine::Log::Warning(std::string("[Sandbox] ") + kFileName + ": " + error.what());
}

} // namespace

FileNotifications::FileNotifications(std::shared_ptr<platform::Files> files) : files(std::move(files)) {
    Load();
}

FileNotifications::~FileNotifications() {
    SaveIfChanged();
}

void FileNotifications::RequestPermission() {
    // Asks only once: a pending or settled permission is left as it is.
    if (permission != NotificationPermission::NotRequested) return;
    permission = NotificationPermission::RequestPending;
    // The answer is read when the step runs, so it can still be changed while the request is
    // pending.
    Later([this] { permission = answer; });
}

void FileNotifications::Schedule(const platform::Notification& notification) {
    ThrowIfFailing();
    // Channels are not saved, so they must be registered again in each run, even if notifications
    // were loaded from the file.
    if (!HasChannel(notification.channelId)) throw std::runtime_error("no such channel");
    // A notification with the same id is replaced.
    notifications[notification.id] = notification;
    changed = true;
}

NotificationStatus FileNotifications::StatusOf(std::int32_t id) const {
    const auto found = notifications.find(id);
    if (found == notifications.end()) return NotificationStatus::Unknown;
    // The fire time itself counts as due: with a fireTime of 1000, it is Scheduled at 999 and
    // Delivered at 1000.
    const bool isDue = found->second.fireTime <= engine::Time::DeviceUtcNow().ToUnixSeconds();
    return isDue ? NotificationStatus::Delivered : NotificationStatus::Scheduled;
}

void FileNotifications::Cancel(std::int32_t id) {
    CancelWhere([id](std::int32_t other) { return other == id; });
}

void FileNotifications::CancelAll() {
    CancelWhere([](std::int32_t) { return true; });
}

void FileNotifications::CancelAllShown() {
    CancelWhere([this](std::int32_t id) { return StatusOf(id) == NotificationStatus::Delivered; });
}

void FileNotifications::Poll() {
    // Goes first, so a change made by a step it runs is saved in the same call.
    StandIn::Poll();
    SaveIfChanged();
}

void FileNotifications::CancelWhere(const std::function<bool(std::int32_t)>& matches) {
    ThrowIfFailing();
    // Cancelling something that is not there leaves the flag alone and causes no write.
    if (std::erase_if(notifications, [&](const auto& entry) { return matches(entry.first); }) > 0) changed = true;
}

void FileNotifications::ThrowIfFailing() const {
    if (failing) throw std::runtime_error("the service is failing");
}

void FileNotifications::Load() {
    try {
        // A missing file reads as an empty list.
        const std::string text = files->Read(kFileName).value_or("[]");
        for (const auto& stored : engine::FromJsonText<std::vector<StoredNotification>>(text)) {
            notifications[stored.id] = stored;
        }
    } catch (const std::exception& error) {
        Warn(error);
    }
}

void FileNotifications::SaveIfChanged() {
    // Reads and clears the flag in one go, so polls without a change do not touch the disk.
    if (!std::exchange(changed, false)) return;
    std::vector<StoredNotification> stored;
    for (const auto& [id, notification] : notifications)
        stored.push_back({notification});
    // The destructor comes through here too, and an exception leaving it would end the program.
    try {
        files->Replace(kFileName, engine::ToJson(stored).Dump(true));
    } catch (const std::exception& error) {
        Warn(error);
    }
}

} // namespace sandbox
