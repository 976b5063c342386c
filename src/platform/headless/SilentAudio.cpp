#include "platform/headless/SilentAudio.h"

#include "platform/Platform.h"

#include <filesystem>

namespace platform {

SilentAudio& SilentAudio::Of(const Platform& platform) {
    return dynamic_cast<SilentAudio&>(*platform.audio);
}

int SilentAudio::TimesPlayed(const std::string& name) const {
    const auto found = timesPlayed.find(name);
    return found == timesPlayed.end() ? 0 : found->second;
}

AudioOut::Voice SilentAudio::Play(const std::string& path, float volume, bool loop) {
    if (voices.size() >= kMaxVoices) return kNoVoice;
    const std::string name = std::filesystem::path(path).stem();
    ++timesPlayed[name];
    voices[++lastVoice] = {.name = name, .volume = volume, .loop = loop};
    return lastVoice;
}

void SilentAudio::Stop(Voice voice) {
    voices.erase(voice);
}

void SilentAudio::SetPaused(Voice voice, bool paused) {
    if (IsActive(voice)) voices[voice].paused = paused;
}

void SilentAudio::SetVolume(Voice voice, float volume) {
    if (IsActive(voice)) voices[voice].volume = volume;
}

void SilentAudio::Poll() {
    for (auto& [voice, playing] : voices) {
        if (!playing.loop && !playing.paused) --playing.framesLeft;
    }
    std::erase_if(voices, [](const auto& entry) { return entry.second.framesLeft <= 0; });
}

} // namespace platform
