#include "app/sound/SoundManager.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundEventRepository.h"
#include "data/CurrentSave.h"
#include "data/save/UserProfile.h"
#include "engine/audio/AudioEngine.h"

namespace app {

REGISTER_COMPONENT(SoundManager)

void PlaySfx(EClipType clip) {
    if (const Ref<SoundManager> sounds = SoundManager::Instance()) sounds->PlayOneShot(clip);
}

void SoundManager::Initialize() {
    if (state != State::NotStarted) return;
    try {
        Audio().SetBusMuted(kMusicBus, MutedMusic());
        Audio().SetBusMuted(kSfxBus, MutedSfx());
        state = State::Started;
        Log::Info("[SoundManager] Initialized successfully");
        analytics::AnalyticManager::LogEvent("SoundManager_Initialized");
    } catch (const std::exception& error) {
        state = State::Failed;
        Log::Error(fmt::format("[SoundManager] Initialization failed - audio disabled: {}", error.what()));
        analytics::AnalyticManager::LogEvent("SoundManager_InitFailed");
    }
}

bool SoundManager::MutedMusic() const {
    return !CurrentProfile().settingData.music;
}

bool SoundManager::MutedSfx() const {
    return !CurrentProfile().settingData.sfx;
}

void SoundManager::SetMutedMusic(bool muted) {
    CurrentProfile().settingData.music = !muted;
    SetBusMuted(kMusicBus, muted);
}

void SoundManager::SetMutedSfx(bool muted) {
    CurrentProfile().settingData.sfx = !muted;
    SetBusMuted(kSfxBus, muted);
}

void SoundManager::SetBusMuted(std::string_view bus, bool muted) {
    if (state == State::Failed) return;
    try {
        Audio().SetBusMuted(bus, muted);
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[SoundManager] Failed to set bus mute: {}", error.what()));
    }
}

void SoundManager::PlayOneShot(EClipType clip) {
    Attempt("PlayOneShot", clip, [&] {
        if (clip == EClipType::None || MutedSfx()) return;
        std::optional<SoundEvent> event = eventConfig->GetEventReference(clip);
        if (!event) return;
        event->loop = false; // Nobody would stop it.
        SoundInstance instance = Audio().CreateInstance(*event);
        instance.Start();
        instance.Release();
        RunningInstances(clip).push_back(instance);
        lastOneShotFrame = Time::Frame();
    });
}

void SoundManager::PauseSfx(EClipType clip, bool pause) {
    Attempt("PauseSfx", clip, [&] {
        for (SoundInstance& instance : RunningInstances(clip))
            instance.SetPaused(pause);
    });
}

void SoundManager::StopSfx(EClipType clip, StopMode mode) {
    Attempt("StopSfx", clip, [&] {
        for (SoundInstance& instance : std::exchange(RunningInstances(clip), {}))
            instance.Stop(mode);
    });
}

SoundInstance SoundManager::GetEventInstance(EClipType clip) {
    SoundInstance instance;
    Attempt("GetEventInstance", clip,
            [&] { instance = Audio().CreateInstance(eventConfig->GetEventReference(clip).value_or(SoundEvent{})); });
    return instance;
}

void SoundManager::PlayMusic(EClipType clip) {
    Attempt("PlayMusic", clip, [&] {
        StopMusic();
        const std::optional<SoundEvent> event = eventConfig->GetEventReference(clip);
        if (!event) return;
        musicInstance = Audio().CreateInstance(*event);
        musicInstance.Start();
    });
}

void SoundManager::StopMusic() {
    musicInstance.Stop(StopMode::Immediate);
    musicInstance.Release();
    musicInstance.ClearHandle();
}

void SoundManager::SetMusicVolume(float volume) {
    musicInstance.SetVolume(volume);
}

std::vector<SoundInstance>& SoundManager::RunningInstances(EClipType clip) {
    std::vector<SoundInstance>& instances = sfxInstancesByType[clip];
    std::erase_if(instances, [](const SoundInstance& instance) { return !instance.IsValid(); });
    return instances;
}

void SoundManager::Attempt(const char* operation, EClipType clip, const std::function<void()>& action) {
    if (!IsInitialized()) return;
    try {
        action();
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[SoundManager] {} failed for {}: {}", operation, clip, error.what()));
    }
}

} // namespace app
