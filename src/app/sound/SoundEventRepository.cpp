#include "app/sound/SoundEventRepository.h"

#include "foundation/logging/BetterDebug.h"

namespace app {

std::optional<SoundEvent> SoundEventRepository::GetEventReference(EClipType id) const {
    const auto entry = eventDictionary.find(id);
    if (entry == eventDictionary.end()) {
        BetterDebug::LogWarning(fmt::format("[Sonavel] Event ID '{}' is not configured.", id));
        return std::nullopt;
    }
    SoundEvent event = entry->second;
    if (event.sound.empty()) event.sound = EnumName(id);
    return event;
}

} // namespace app
