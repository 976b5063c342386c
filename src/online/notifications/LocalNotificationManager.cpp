#include "online/notifications/LocalNotificationManager.h"

#include "app/time/TimeManager.h"
#include "data/design/FindBy.h"
#include "engine/core/Worker.h"
#include "foundation/scene/MyScene.h"
#include "foundation/text/StringTables.h"
#include "online/notifications/NotificationWording.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace online {
REGISTER_COMPONENT(LocalNotificationManager)

namespace {

using app::TimeManager;

struct ScheduledNotificationData {
    std::string NotificationId;
    std::string DefinitionId;
    int64_t FireTimeUtcBinary = 0;
    std::string ChestNameLocalizationKey;
    FIELDS(NotificationId, DefinitionId, FireTimeUtcBinary, ChestNameLocalizationKey)
};

struct ScheduledNotificationStore {
    std::string LocaleCode;
    std::optional<std::vector<ScheduledNotificationData>> Notifications;
    FIELDS(LocaleCode, Notifications)
};

/// How long after the player leaves a comeback reminder fires; nothing for the other triggers.
std::optional<TimeSpan> ComebackDelay(TriggerType trigger) {
    static const std::map<TriggerType, int> kHours = {
        {TriggerType::SessionReminderDay0, 3},    {TriggerType::SessionReminderDay1, 22},
        {TriggerType::SessionReminderDay2, 46},   {TriggerType::SessionReminderDay4, 96},
        {TriggerType::SessionReminderDay7, 168},  {TriggerType::SessionReminderDay14, 336},
        {TriggerType::SessionReminderDay30, 720},
    };
    if (!kHours.contains(trigger)) return std::nullopt;
    return TimeSpan::FromHours(kHours.at(trigger));
}

} // namespace

void LocalNotificationManager::OnCreated() {
    if (MyScene::GetCurrentScene() != SceneType::Preload) return;
    if (notificationDefinitions.empty()) {
        notificationDefinitions = *Asset<std::vector<NotificationDefinition>>("design/Notifications");
    }
    RestoreStore();
    RequestPermissionIfNeeded();
    CancelAllSessionReminders();
}

void LocalNotificationManager::OnEnabled() {
    StringTables::OnSelectedLocaleChanged().Subscribe(this, &LocalNotificationManager::OnLocaleChanged);
}

void LocalNotificationManager::OnDisabled() {
    StringTables::OnSelectedLocaleChanged().Unsubscribe(this);
}

void LocalNotificationManager::OnAppFocus(bool hasFocus) {
    if (hasFocus) device.CancelAllShown();
}

void LocalNotificationManager::OnAppPause(bool paused) {
    paused ? ScheduleSessionReminders() : CancelAllSessionReminders();
}

std::optional<NotificationDefinition> LocalNotificationManager::FindDefinition(TriggerType trigger) const {
    const auto* definition = FindBy(notificationDefinitions, &NotificationDefinition::triggerType, trigger);
    return definition ? std::optional(*definition) : std::nullopt;
}

void LocalNotificationManager::ScheduleNotification(const std::optional<NotificationDefinition>& definition,
                                                    DateTime fireTime, const std::string& notificationId,
                                                    const std::string& chestNameKey) {
    if (!definition) return;
    Schedule({notificationId.empty() ? definition->id : notificationId, *definition, fireTime, chestNameKey});
    SaveStore();
}

void LocalNotificationManager::CancelNotification(const std::string& notificationId) {
    if (Cancel(notificationId)) SaveStore();
}

void LocalNotificationManager::NotifyFreeOpalChestAvailable(DateTime fireTime) {
    ScheduleNotification(FindDefinition(TriggerType::FreeOpalChest), fireTime);
}

void LocalNotificationManager::ScheduleFreeOpalChestIfNeeded(DateTime cooldownEnd) {
    if (TimeManager::UtcNow() < cooldownEnd) NotifyFreeOpalChestAvailable(cooldownEnd);
}

void LocalNotificationManager::ScheduleDailyGemReadyAt(DateTime fireTime) {
    ScheduleNotification(FindDefinition(TriggerType::DailyFreeGems), fireTime);
}

void LocalNotificationManager::ScheduleOfflineEarningMaxedAt(DateTime fireTime) {
    ScheduleNotification(FindDefinition(TriggerType::OfflineEarningMaxed), fireTime);
}

void LocalNotificationManager::ScheduleSessionReminders() {
    const DateTime now = TimeManager::UtcNow();
    bool changed = false;
    for (const NotificationDefinition& definition : notificationDefinitions) {
        const auto delay = ComebackDelay(definition.triggerType);
        if (!delay || !definition.enabled) continue;
        Schedule({definition.id, definition, now + *delay, {}});
        changed = true;
    }
    if (changed) SaveStore();
}

void LocalNotificationManager::CancelAllSessionReminders() {
    bool changed = false;
    for (const NotificationDefinition& definition : notificationDefinitions) {
        if (ComebackDelay(definition.triggerType)) changed |= Cancel(definition.id);
    }
    if (changed) SaveStore();
}

void LocalNotificationManager::CancelAllNativeNotifications() {
    _scheduledNotifications.clear();
    SaveStore();
    device.CancelAll();
}

void LocalNotificationManager::RemoveExpiredScheduledNotifications(DateTime now) {
    const auto hasFired = [now](const ScheduledNotification& entry) { return entry.FireTimeUtc <= now; };
    if (std::erase_if(_scheduledNotifications, hasFired) > 0) SaveStore();
}

void LocalNotificationManager::RequestPermissionIfNeeded() {
    StartRoutine(AskPermission());
}

Task<> LocalNotificationManager::AskPermission() {
    device.RequestPermission();
    while (device.IsPermissionPending())
        co_await NextFrame();
    device.LogPermission();
}

void LocalNotificationManager::Schedule(ScheduledNotification entry) {
    HandToDevice(entry);
    if (auto* earlier = FindBy(_scheduledNotifications, &ScheduledNotification::id, entry.id)) {
        *earlier = std::move(entry);
    } else {
        _scheduledNotifications.push_back(std::move(entry));
    }
    _scheduledLocaleCode = StringTables::SelectedLocale();
}

void LocalNotificationManager::HandToDevice(const ScheduledNotification& entry) {
    const auto wording = NotificationWording::Of(entry.Definition, entry.ChestNameLocalizationKey);
    device.Schedule(entry.id, wording.title, wording.message, entry.FireTimeUtc - TimeManager::UtcNow());
}

bool LocalNotificationManager::Cancel(const std::string& notificationId) {
    device.Cancel(notificationId);
    return std::erase_if(_scheduledNotifications, [&](const auto& entry) { return entry.id == notificationId; }) > 0;
}

void LocalNotificationManager::OnLocaleChanged() {
    if (StringTables::SelectedLocale() == _scheduledLocaleCode) return;
    rewording.Cancel();
    rewording = Start(RewordPending());
}

Task<> LocalNotificationManager::RewordPending() {
    // By then the text table has followed the locale, and a quick second change has taken this one's place.
    co_await NextFrame();
    const DateTime now = TimeManager::UtcNow();
    for (const ScheduledNotification& entry : _scheduledNotifications) {
        if (entry.FireTimeUtc <= now) continue;
        device.Cancel(entry.id);
        HandToDevice(entry);
    }
    _scheduledLocaleCode = StringTables::SelectedLocale();
    RemoveExpiredScheduledNotifications(now);
    SaveStore();
}

void LocalNotificationManager::RestoreStore() {
    platform::Preferences& preferences = *Device().preferences;
    const std::string text = preferences.GetString(ScheduledNotificationsPrefsKey);
    if (text.empty()) return;
    ScheduledNotificationStore store;
    try {
        ReadJson(store, Json::Parse(text));
    } catch (const JsonError& error) {
        Log::Warning(
            fmt::format("[LocalNotificationManager] Could not restore scheduled notifications: {}", error.what()));
        return preferences.DeleteKey(ScheduledNotificationsPrefsKey);
    }
    if (!store.Notifications) return;

    _scheduledLocaleCode = store.LocaleCode;
    for (const ScheduledNotificationData& record : *store.Notifications) {
        const auto* definition = FindBy(notificationDefinitions, &NotificationDefinition::id, record.DefinitionId);
        const DateTime fireTime = DateTime::FromBinary(record.FireTimeUtcBinary);
        if (!definition || fireTime <= TimeManager::UtcNow() || !device.IsStillScheduled(record.NotificationId))
            continue;
        _scheduledNotifications.push_back(
            {record.NotificationId, *definition, fireTime, record.ChestNameLocalizationKey});
    }
    SaveStore();
}

void LocalNotificationManager::SaveStore() const {
    std::vector<ScheduledNotificationData> records;
    for (const ScheduledNotification& entry : _scheduledNotifications) {
        records.push_back(
            {entry.id, entry.Definition.id, entry.FireTimeUtc.ToBinary(), entry.ChestNameLocalizationKey});
    }
    const ScheduledNotificationStore store{_scheduledLocaleCode, std::move(records)};
    Device().preferences->SetString(ScheduledNotificationsPrefsKey, ToJson(store).Dump());
    Worker::Post(Device().preferences->PrepareFlush());
}

} // namespace online
