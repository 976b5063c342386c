#pragma once

#include <string>

namespace platform {

/// Plays sound files. A device with no sound accepts every call and plays nothing.
class AudioOut {
public:
    /// One playing of a sound. Numbers are never reused, so calls on a finished voice do nothing.
    using Voice = int;
    static constexpr Voice kNoVoice = 0;
    static constexpr int kMaxVoices = 32;

    virtual ~AudioOut() = default;

    /// Starts a WAV file, which is read on first use. Gives kNoVoice if it is unreadable or every voice is busy.
    virtual Voice Play(const std::string& path, float volume, bool loop) = 0;
    virtual void Stop(Voice voice) = 0;
    virtual void SetPaused(Voice voice, bool paused) = 0;
    /// From 0 to 1.
    virtual void SetVolume(Voice voice, float volume) = 0;
    /// True until the voice ends or is stopped, also while it is paused.
    virtual bool IsActive(Voice voice) const = 0;
};

} // namespace platform
