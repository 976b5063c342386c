#pragma once

#include "foundation/Prelude.h"

namespace data {

ENUM(TriggerType, None = 0, SessionReminderDay0 = 1, SessionReminderDay1 = 2, SessionReminderDay2 = 3,
     SessionReminderDay4 = 4, SessionReminderDay7 = 5, SessionReminderDay14 = 6, SessionReminderDay30 = 7,
     OfflineEarningMaxed = 8, DailyFreeGems = 9, FreeOpalChest = 10, ChestUnlocked = 11, CustomDelay = 12)

/// One kind of local notification. Its title and message are used where the text table has none for its trigger.
struct NotificationDefinition {
    std::string id;
    std::string title;
    std::string message;
    /// Only comeback reminders honour it.
    bool enabled = true;
    TriggerType triggerType = TriggerType::CustomDelay;

    FIELDS(id, title, message, enabled, triggerType)
};

} // namespace data
