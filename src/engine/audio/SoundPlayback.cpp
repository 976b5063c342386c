/*
 * Holds one instance's voice, volume, pause and fade, and pushes them to the device through Apply.
 * Once the mixer is gone, lock fails and these calls leave the device alone.
 */
#include "engine/audio/SoundPlayback.h"

#include "engine/audio/Mixer.h"

namespace engine {

bool SoundPlayback::IsPlaying() const {
    const auto living = mixer.lock();
    return living && living->Out().IsActive(voice);
}

float SoundPlayback::Loudness(const Mixer& through) const {
    return through.IsMuted(event.bus) ? 0 : event.volume * volume * fade.value_or(1);
}

void SoundPlayback::Start() {
    if (!IsValid()) return;
    Stop(StopMode::Immediate);
    voice = mixer.lock()->StartVoice(shared_from_this());
    // Play was given a volume but no pause, so this call is what holds a loop started while paused
    // or suspended.
    Apply();
}

void SoundPlayback::Stop(StopMode mode) {
    if (mode == StopMode::AllowFadeOut && event.fadeOutSeconds > 0 && !paused && IsPlaying()) {
        fade = fade.value_or(1);
        return;
    }
    if (const auto living = mixer.lock()) living->Out().Stop(voice);
    voice = platform::AudioOut::kNoVoice;
    fade.reset();
}

void SoundPlayback::SetPaused(bool value) {
    paused = value;
    Apply();
}

void SoundPlayback::SetVolume(float value) {
    volume = value;
    Apply();
}

void SoundPlayback::AdvanceFade(float seconds) {
    // Stop begins a fade only when fadeOutSeconds is above zero, so the division below has a valid
    // divisor. At 0.2 seconds, a step of 0.05 takes off a quarter.
    if (!fade) return;
    *fade -= seconds / event.fadeOutSeconds;
    if (*fade <= 0) Stop(StopMode::Immediate);
    Apply();
}

void SoundPlayback::Apply() const {
    const auto living = mixer.lock();
    if (!living) return;
    living->Out().SetVolume(voice, Loudness(*living));
    living->Out().SetPaused(voice, paused || living->IsSuspended());
}

} // namespace engine
