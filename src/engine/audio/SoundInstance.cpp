/*
 * Forwards calls to the playback that copies of a handle share, and answers false or does nothing
 * when the handle is empty. Release only marks the playback; stopping it is a separate call.
 */
#include "engine/audio/SoundInstance.h"

#include "engine/audio/SoundPlayback.h"

namespace engine {

bool SoundInstance::IsValid() const {
    return playback && playback->IsValid();
}

bool SoundInstance::IsPlaying() const {
    return playback && playback->IsPlaying();
}

void SoundInstance::Start() {
    if (playback) playback->Start();
}

void SoundInstance::Stop(StopMode mode) {
    if (playback) playback->Stop(mode);
}

void SoundInstance::SetPaused(bool paused) {
    if (playback) playback->SetPaused(paused);
}

void SoundInstance::SetVolume(float volume) {
    if (playback) playback->SetVolume(volume);
}

void SoundInstance::Release() {
    if (playback) playback->Release();
}

} // namespace engine
