#include "platform/desktop/SdlAudio.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <algorithm>
#include <cmath>
#include <iostream>

namespace platform {
namespace {

constexpr int kSampleRate = 44100;
constexpr int kStereo = 2;
constexpr int kBufferSamples = 1024;

int MixerVolume(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

} // namespace

SdlAudio::SdlAudio() {
    isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
             Mix_OpenAudio(kSampleRate, MIX_DEFAULT_FORMAT, kStereo, kBufferSamples) == 0;
    if (isOpen) {
        Mix_AllocateChannels(kMaxVoices);
    } else {
        std::cerr << "No sound device; the game runs silent.\n";
    }
}

SdlAudio::~SdlAudio() {
    if (isOpen) {
        Mix_HaltChannel(-1);
        for (const auto& [path, sound] : sounds)
            Mix_FreeChunk(sound);
        Mix_CloseAudio();
    }
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

AudioOut::Voice SdlAudio::Play(const std::string& path, float volume, bool loop) {
    if (!isOpen) return kNoVoice;
    Mix_Chunk* sound = Load(path);
    const int channel = Mix_GroupAvailable(-1);
    if (!sound || channel < 0) return kNoVoice;
    // The volume comes first, or the start would sound at that of the channel's last voice.
    Mix_Volume(channel, MixerVolume(volume));
    if (Mix_PlayChannel(channel, sound, loop ? -1 : 0) < 0) return kNoVoice;
    return voiceOfChannel.at(channel) = ++lastVoice;
}

void SdlAudio::Stop(Voice voice) {
    if (const auto channel = ChannelOf(voice)) Mix_HaltChannel(*channel);
}

void SdlAudio::SetPaused(Voice voice, bool paused) {
    if (const auto channel = ChannelOf(voice)) paused ? Mix_Pause(*channel) : Mix_Resume(*channel);
}

void SdlAudio::SetVolume(Voice voice, float volume) {
    if (const auto channel = ChannelOf(voice)) Mix_Volume(*channel, MixerVolume(volume));
}

bool SdlAudio::IsActive(Voice voice) const {
    const auto channel = ChannelOf(voice);
    return channel && Mix_Playing(*channel);
}

Mix_Chunk* SdlAudio::Load(const std::string& path) {
    const auto [entry, isNew] = sounds.try_emplace(path);
    if (!isNew) return entry->second;
    entry->second = Mix_LoadWAV(path.c_str());
    if (!entry->second) std::cerr << "Cannot read the sound " << path << ".\n";
    return entry->second;
}

std::optional<int> SdlAudio::ChannelOf(Voice voice) const {
    const auto found = std::ranges::find(voiceOfChannel, voice);
    if (voice == kNoVoice || found == voiceOfChannel.end()) return std::nullopt;
    return static_cast<int>(found - voiceOfChannel.begin());
}

} // namespace platform
