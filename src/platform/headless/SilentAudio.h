#pragma once

#include "platform/AudioOut.h"
#include "platform/Pollable.h"

#include <map>
#include <vector>

namespace platform {

struct Platform;

/// Plays nothing, and remembers what it was asked to play. A sound that does not loop lasts a fixed number of frames.
class SilentAudio : public AudioOut, public Pollable {
public:
    static constexpr int kFramesPerSound = 30;

    struct Playing {
        /// The file's name without folder and extension.
        std::string name;
        float volume = 1;
        bool loop = false;
        bool paused = false;
        int framesLeft = kFramesPerSound;
    };

    /// The sound device of a headless platform.
    static SilentAudio& Of(const Platform& platform);

    const std::map<Voice, Playing>& Voices() const { return voices; }
    /// How often the sound of this name was started.
    int TimesPlayed(const std::string& name) const;

    Voice Play(const std::string& path, float volume, bool loop) override;
    void Stop(Voice voice) override;
    void SetPaused(Voice voice, bool paused) override;
    void SetVolume(Voice voice, float volume) override;
    bool IsActive(Voice voice) const override { return voices.contains(voice); }
    void Poll() override;

private:
    std::map<Voice, Playing> voices;
    std::map<std::string, int> timesPlayed;
    Voice lastVoice = kNoVoice;
};

} // namespace platform
