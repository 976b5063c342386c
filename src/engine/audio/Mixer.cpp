/*
 * Keeps the list of playbacks that hold a device voice, and decides whether a new one may start.
 * StartVoice drops a one-shot that follows too closely, frees a place and lists the playback.
 * Update advances fades and ends loops that no handle can reach, and ForgetEnded clears out what
 * has stopped. The clock moves only in Update, so starts between two updates share the same time.
 */
#include "engine/audio/Mixer.h"

#include "engine/audio/AudioEngine.h"
#include "engine/audio/SoundPlayback.h"

#include <algorithm>

namespace engine {
namespace {

template <class Buses>
auto& FindBus(Buses& buses, std::string_view bus) {
    const auto found = buses.find(bus);
    if (found == buses.end()) throw std::invalid_argument("there is no bus " + std::string(bus));
    return found->second;
}

} // namespace

Mixer::Mixer(std::shared_ptr<platform::AudioOut> out, std::string soundFolder)
    : out(std::move(out)),
      soundFolder(std::move(soundFolder)),
      mutedByBus{{std::string(kMusicBus), false}, {std::string(kSfxBus), false}} {}

Mixer::~Mixer() {
    // The playbacks reach the mixer by a weak pointer that has already expired here, so their own
    // Stop would not get to the device.
    for (const auto& playback : sounding)
        out->Stop(playback->Voice());
}

void Mixer::SetSuspended(bool value) {
    suspended = value;
    ApplyToAll();
}

bool Mixer::IsMuted(std::string_view bus) const {
    return FindBus(mutedByBus, bus);
}

void Mixer::SetMuted(std::string_view bus, bool muted) {
    FindBus(mutedByBus, bus) = muted;
    ApplyToAll();
}

platform::AudioOut::Voice Mixer::StartVoice(const std::shared_ptr<SoundPlayback>& playback) {
    const SoundEvent& event = playback->Event();
    // One-shots held through a suspension would all sound together at its end.
    if (!event.loop && (suspended || ComesTooSoon(event))) return platform::AudioOut::kNoVoice;
    MakeRoomFor(event);
    const auto voice = out->Play(soundFolder + "/" + event.sound + ".ogg", playback->Loudness(*this), event.loop);
    if (voice != platform::AudioOut::kNoVoice) sounding.push_back(playback);
    return voice;
}

void Mixer::Update(float seconds) {
    now += seconds;
    for (const auto& playback : sounding) {
        // A count of one means that only this list still holds the playback. Stop may be repeated
        // each frame, as it keeps a fade that has begun.
        const bool nobodyCanStopIt = playback->Event().loop && playback.use_count() == 1;
        if (nobodyCanStopIt) playback->Stop(StopMode::AllowFadeOut);
        playback->AdvanceFade(seconds);
    }
    ForgetEnded();
}

bool Mixer::ComesTooSoon(const SoundEvent& event) {
    const auto [last, isFirst] = lastStartBySound.try_emplace(event.sound, now);
    // A dropped start does not move the mark: with an interval of 0.04, starts at 0, 0.03 and 0.05
    // seconds play, drop and play.
    if (!isFirst && now - last->second < event.minIntervalSeconds) return true;
    last->second = now;
    return false;
}

void Mixer::MakeRoomFor(const SoundEvent& event) {
    const auto stopOldest = [this](auto matches) {
        const auto oldest = std::ranges::find_if(sounding, matches);
        if (oldest != sounding.end()) (*oldest)->Stop(StopMode::Immediate);
    };
    const auto isSameSound = [&](const auto& other) { return other->Event().sound == event.sound; };
    const auto isShortEffect = [](const auto& other) { return !other->Event().loop && other->Event().bus == kSfxBus; };

    ForgetEnded();
    if (std::ranges::count_if(sounding, isSameSound) >= event.maxVoices) {
        stopOldest(isSameSound);
    } else if (sounding.size() >= platform::AudioOut::kMaxVoices) {
        // If the list holds only loops and music, nothing is stopped and Play is still asked; it
        // may answer kNoVoice.
        stopOldest(isShortEffect);
    }
    ForgetEnded();
}

void Mixer::ForgetEnded() {
    std::erase_if(sounding, [](const auto& playback) { return !playback->IsPlaying(); });
}

void Mixer::ApplyToAll() {
    for (const auto& playback : sounding)
        playback->Apply();
}

} // namespace engine
