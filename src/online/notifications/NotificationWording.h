#pragma once

#include "online/notifications/NotificationDefinition.h"

namespace online {

/// A notification's texts in the player's language.
struct NotificationWording {
    std::string title;
    std::string message;

    /// "{chestName}" becomes the text of `chestNameKey`, if one is given.
    static NotificationWording Of(const NotificationDefinition& definition, const std::string& chestNameKey);
    /// How a trigger ends its text keys: SessionReminderDay14 gives "SESSION_REMINDER_DAY_14".
    static std::string KeySuffix(TriggerType trigger);
};

} // namespace online
