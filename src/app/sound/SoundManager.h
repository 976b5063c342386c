#pragma once

#include "data/enums/EClipType.h"
#include "engine/assets/Asset.h"
#include "engine/audio/SoundInstance.h"
#include "foundation/scene/SceneSingleton.h"

namespace app {

struct SoundEventRepository;

/// `SoundManager::PlayOneShot`; silent where there is no sound manager.
void PlaySfx(EClipType clip);

/// Plays every sound of the game by its id, keeps the one music track, and mutes both from the player's settings.
/// No audio failure reaches a caller, and nothing plays before `Initialize`.
class SoundManager : public SceneSingleton<SoundManager> {
public:
    void Initialize();
    bool IsInitialized() const { return state == State::Started; }
    /// A failed start is final.
    bool HasFailed() const { return state == State::Failed; }

    /// These live in the profile's settings; saving it is up to the caller.
    bool MutedMusic() const;
    bool MutedSfx() const;
    void SetMutedMusic(bool muted);
    void SetMutedSfx(bool muted);

    void PlayOneShot(EClipType clip);
    bool HasPlayedThisFrame() const { return lastOneShotFrame == Time::Frame(); }
    /// These act on every running one-shot of the id.
    void PauseSfx(EClipType clip, bool pause);
    void StopSfx(EClipType clip, StopMode mode = StopMode::AllowFadeOut);
    /// A new instance for the caller to start, stop and release, as a looping sound needs; invalid on any failure.
    SoundInstance GetEventInstance(EClipType clip);

    void PlayMusic(EClipType clip);
    void StopMusic();
    void SetMusicVolume(float volume);

private:
    enum class State { NotStarted, Started, Failed };

    void SetBusMuted(std::string_view bus, bool muted);
    std::vector<SoundInstance>& RunningInstances(EClipType clip);
    void Attempt(const char* operation, EClipType clip, const std::function<void()>& action);

    Asset<SoundEventRepository> eventConfig;
    FIELDS(eventConfig)

    State state = State::NotStarted;
    std::map<EClipType, std::vector<SoundInstance>> sfxInstancesByType;
    SoundInstance musicInstance;
    int64_t lastOneShotFrame = -1;
};

} // namespace app
