#pragma once

#include "engine/audio/SoundEvent.h"
#include "engine/audio/SoundInstance.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform {
class AudioOut;
}

namespace engine {

class Mixer;

inline constexpr std::string_view kMusicBus = "bus:/Music";
inline constexpr std::string_view kSfxBus = "bus:/SFX";

/// Plays sound events on the music and effects buses. Sounds are read on first use, so it is ready at once; with no
/// sound device, or for a file that is missing, it stays silent.
class AudioEngine {
public:
    AudioEngine(std::shared_ptr<platform::AudioOut> out, std::string soundFolder);
    ~AudioEngine();

    /// A new instance that is not started. Throws if the event has no sound or names an unknown bus.
    SoundInstance CreateInstance(const SoundEvent& event);

    /// The sounds of a muted bus keep running unheard. Throws for an unknown bus.
    void SetBusMuted(std::string_view bus, bool muted);
    bool IsBusMuted(std::string_view bus) const;
    /// Holds every sound while the game is in the background.
    void SetSuspended(bool suspended);

    /// Advances fades and frees what has ended. The engine calls it once a frame, with real time.
    void Update(float seconds);

private:
    std::shared_ptr<Mixer> mixer;
};

/// The running game's audio engine.
AudioEngine& Audio();

} // namespace engine
