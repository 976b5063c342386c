#pragma once

#include "engine/core/Fields.h"

#include <string>

namespace engine {

/// An authored sound: which baked file plays, and how.
struct SoundEvent {
    /// The baked file's name, without folder and extension.
    std::string sound;
    std::string bus = "bus:/SFX";
    float volume = 1;
    bool loop = false;
    /// At most this many play at once; one more takes the place of the oldest.
    int maxVoices = 3;
    /// A one-shot started sooner than this after the last is dropped, so that a volley is no louder than a shot.
    float minIntervalSeconds = 0.04f;
    float fadeOutSeconds = 0.2f;
    FIELDS(sound, bus, volume, loop, maxVoices, minIntervalSeconds, fadeOutSeconds)
};

} // namespace engine
