#pragma once

#include "platform/AudioOut.h"

#include <array>
#include <map>
#include <optional>

struct Mix_Chunk;

namespace platform {

/// Sound through SDL_mixer, a channel for each voice. If no device opens, it plays nothing.
class SdlAudio : public AudioOut {
public:
    SdlAudio();
    ~SdlAudio() override;

    Voice Play(const std::string& path, float volume, bool loop) override;
    void Stop(Voice voice) override;
    void SetPaused(Voice voice, bool paused) override;
    void SetVolume(Voice voice, float volume) override;
    bool IsActive(Voice voice) const override;

private:
    Mix_Chunk* Load(const std::string& path);
    std::optional<int> ChannelOf(Voice voice) const;

    bool isOpen = false;
    /// Null for a file that could not be read, so that it is tried only once.
    std::map<std::string, Mix_Chunk*> sounds;
    std::array<Voice, kMaxVoices> voiceOfChannel{};
    Voice lastVoice = kNoVoice;
};

} // namespace platform
