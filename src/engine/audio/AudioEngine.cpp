/*
 * Hands out sound instances and passes bus, suspend and frame calls on to one Mixer, which the
 * playbacks refer to weakly. The running game's engine sits in a RunState beside the subscription
 * that suspends it when the application pauses.
 */
#include "engine/audio/AudioEngine.h"

#include "engine/Application.h"
#include "engine/assets/Content.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/SoundPlayback.h"
#include "engine/core/RunState.h"
#include "platform/Platform.h"

namespace engine {
namespace {

struct RunningAudio : Object {
    RunningAudio() {
        Application::OnPause().Subscribe(this, [this](bool paused) { audio.SetSuspended(paused); });
    }

    AudioEngine audio{Device().audio, Content::BakedFolder() / "sounds"};
};

RunState<RunningAudio> running;

} // namespace

AudioEngine::AudioEngine(std::shared_ptr<platform::AudioOut> out, std::string soundFolder)
    : mixer(std::make_shared<Mixer>(std::move(out), std::move(soundFolder))) {}

AudioEngine::~AudioEngine() = default;

SoundInstance AudioEngine::CreateInstance(const SoundEvent& event) {
    if (event.sound.empty()) throw std::invalid_argument("the event has no sound");
    // Checked here because the mixer looks the bus up for each volume it computes and throws for
    // an unknown one, which would otherwise surface only once the instance is used.
    if (event.bus != kMusicBus && event.bus != kSfxBus) throw std::invalid_argument("there is no bus " + event.bus);
    return SoundInstance(std::make_shared<SoundPlayback>(mixer, event));
}

void AudioEngine::SetBusMuted(std::string_view bus, bool muted) {
    mixer->SetMuted(bus, muted);
}

bool AudioEngine::IsBusMuted(std::string_view bus) const {
    return mixer->IsMuted(bus);
}

void AudioEngine::SetSuspended(bool suspended) {
    mixer->SetSuspended(suspended);
}

void AudioEngine::Update(float seconds) {
    mixer->Update(seconds);
}

AudioEngine& Audio() {
    return running->audio;
}

} // namespace engine
