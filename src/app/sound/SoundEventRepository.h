#pragma once

#include "data/enums/EClipType.h"
#include "engine/audio/SoundEvent.h"

namespace app {

/// How each sound id is played. An entry that names no sound plays the one named after its id.
struct SoundEventRepository {
    std::map<EClipType, SoundEvent> eventDictionary;
    FIELDS(eventDictionary)

    /// Nothing, with a warning, for an id that has no entry.
    std::optional<SoundEvent> GetEventReference(EClipType id) const;
};

} // namespace app
