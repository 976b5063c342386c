#include "online/notifications/NotificationWording.h"

#include "app/text/DynamicTexts.h"
#include "engine/core/Strings.h"

#include <cctype>

namespace online {
namespace {

std::string TextOr(const std::string& key, const std::string& fallback) {
    return IsValidTextKey(key) ? Localize(key) : fallback;
}

} // namespace

NotificationWording NotificationWording::Of(const NotificationDefinition& definition, const std::string& chestNameKey) {
    const std::string suffix = KeySuffix(definition.triggerType);
    const std::string title = TextOr("_TITLE_NOTIF_" + suffix, definition.title);
    const std::string message = TextOr("_DES_NOTIF_" + suffix, definition.message);
    if (chestNameKey.empty()) return {title, message};

    constexpr auto kPlaceholder = "{chestName}";
    const std::string chestName = TextOr(chestNameKey, chestNameKey);
    return {ReplaceAll(title, kPlaceholder, chestName), ReplaceAll(message, kPlaceholder, chestName)};
}

std::string NotificationWording::KeySuffix(TriggerType trigger) {
    std::string suffix;
    for (const char c : EnumName(trigger)) {
        const char previous = suffix.empty() ? c : suffix.back();
        const bool startsWord = std::isupper(c) && std::islower(previous);
        const bool startsNumber = std::isdigit(c) && !std::isdigit(previous);
        if (startsWord || startsNumber) suffix += '_';
        suffix += c;
    }
    return ToUpper(suffix);
}

} // namespace online
