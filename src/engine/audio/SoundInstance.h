#pragma once

#include <memory>

namespace engine {

class SoundPlayback;

enum class StopMode { AllowFadeOut = 0, Immediate = 1 };

/// A handle on one instance of a sound event. Copies name the same instance, and calls on an invalid handle do
/// nothing. An instance whose handles are all gone counts as released, and if it loops it fades out.
class SoundInstance {
public:
    SoundInstance() = default;

    /// False for a cleared handle, and once the instance was released and has ended.
    bool IsValid() const;
    /// True while it sounds, fades or is paused.
    bool IsPlaying() const;

    /// Plays from the beginning.
    void Start();
    void Stop(StopMode mode);
    void SetPaused(bool paused);
    /// Scales the event's own volume.
    void SetVolume(float volume);
    /// Lets the instance free itself when it has ended.
    void Release();
    void ClearHandle() { playback.reset(); }

private:
    friend class AudioEngine;
    explicit SoundInstance(std::shared_ptr<SoundPlayback> playback) : playback(std::move(playback)) {}

    std::shared_ptr<SoundPlayback> playback;
};

} // namespace engine
