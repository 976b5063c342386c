#include "menu/chests/slots/ChestNotifications.h"

#include "app/time/TimeManager.h"
#include "data/design/rewards/ChestResources.h"
#include "foundation/logging/BetterDebug.h"
#include "menu/chests/slots/ChestRules.h"
#include "online/notifications/LocalNotificationManager.h"

namespace menu {

using online::LocalNotificationManager;

std::string GetChestNotifId(const ActiveChest& chest) {
    return fmt::format("chest_{}_{}", chest.ChestType, chest.ChestSaveTime().Ticks());
}

void ScheduleChestNotification(const ActiveChest& chest) try {
    const ChestData* chestData = ChestRules::GetChestDataByType(chest.ChestType);
    const Ref<LocalNotificationManager> notifications = LocalNotificationManager::Instance();
    if (!chestData || !notifications) return;

    const auto definition = notifications->FindDefinition(data::TriggerType::ChestUnlocked);
    if (!definition) {
        BetterDebug::LogWarning("ChestUnlocked NotificationDefinition not found!");
        return;
    }
    const DateTime end = chest.ChestSaveTime();
    if (!app::TimeManager::IsInCooldown(end)) return;
    notifications->ScheduleNotification(definition, end, GetChestNotifId(chest), chestData->chestName);
    BetterDebug::Log("Scheduled chest notification id={} at {}", GetChestNotifId(chest), end.ToString());
} catch (const std::exception& error) {
    BetterDebug::LogError(fmt::format("ScheduleChestNotification failed: {}", error.what()));
}

void CancelChestNotification(const ActiveChest& chest) try {
    const Ref<LocalNotificationManager> notifications = LocalNotificationManager::Instance();
    if (!notifications) return;
    notifications->CancelNotification(GetChestNotifId(chest));
    BetterDebug::Log("Cancelled chest notification id=" + GetChestNotifId(chest));
} catch (const std::exception& error) {
    BetterDebug::LogError(fmt::format("CancelChestNotification failed: {}", error.what()));
}

} // namespace menu
