#pragma once

#include "engine/audio/SoundEvent.h"
#include "engine/audio/SoundInstance.h"
#include "platform/AudioOut.h"

#include <optional>

namespace engine {

class Mixer;

/// The state behind a `SoundInstance`. It may outlive the mixer, and is then silent and invalid.
class SoundPlayback : public std::enable_shared_from_this<SoundPlayback> {
public:
    SoundPlayback(std::weak_ptr<Mixer> mixer, SoundEvent event) : mixer(std::move(mixer)), event(std::move(event)) {}

    const SoundEvent& Event() const { return event; }
    platform::AudioOut::Voice Voice() const { return voice; }
    bool IsValid() const { return !mixer.expired() && (!released || IsPlaying()); }
    bool IsPlaying() const;
    /// The volume that reaches the device.
    float Loudness(const Mixer& through) const;

    void Start();
    void Stop(StopMode mode);
    void SetPaused(bool value);
    void SetVolume(float value);
    void Release() { released = true; }
    void AdvanceFade(float seconds);
    /// Passes the volume and the pause on to the device.
    void Apply() const;

private:
    std::weak_ptr<Mixer> mixer;
    SoundEvent event;
    platform::AudioOut::Voice voice = platform::AudioOut::kNoVoice;
    float volume = 1;
    /// Falls from 1 to 0 while it fades out.
    std::optional<float> fade;
    bool paused = false;
    bool released = false;
};

} // namespace engine
