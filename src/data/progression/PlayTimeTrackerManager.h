#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {

/// Counts the time that the game spends in the foreground. It gathers the time in memory and moves it into the
/// profile every minute, before every profile save, and when the app goes to the background or quits.
class PlayTimeTrackerManager : public SceneSingleton<PlayTimeTrackerManager> {
public:
    static constexpr float ProfileCommitIntervalSeconds = 60.0f;

    /// Raised once, when tracking starts.
    Event<> Initialized;

    bool IsInitialized() const { return _isInitialized; }
    bool IsForegroundActive() const { return _hasFocus && !_isPaused; }
    double TotalPlayTimeInSeconds() const;

    /// Starts tracking and counts a session, once there is a profile. After a recovery it only resumes tracking.
    void Initialize();
    /// Saves once for each stay in the background.
    void RequestBackgroundTransitionSave();
    /// Drops the gathered time and stops counting, so that nothing leaks into a profile that is being restored.
    void PrepareForProfileRecovery();
    void CommitPendingTimeToProfile(bool requireInitialization);
    void RequestLifecycleProfileSave(bool forceSaveRequest);

    void OnCreated() override;
    void OnFrame() override;
    void OnAppPause(bool pauseStatus) override;
    void OnAppFocus(bool focusStatus) override;
    void OnAppQuit() override;

private:
    bool CanSave() const;
    void HandleBeforeProfileSave();
    void ReturnToForeground();
    Task<> SaveLifecycleProfile();

    double _sessionPlayTimeInSeconds = 0.0;
    float _profileCommitTimer = 0.0f;
    bool _hasFocus = true;
    bool _isPaused = false;
    bool _isInitialized = false;
    bool _hasUnsavedTime = false;
    bool _isLifecycleSaveInProgress = false;
    bool _lifecycleSaveQueued = false;
    bool _lifecycleSaveRequestedForCurrentBackground = false;
    bool _skipNextForegroundDelta = false;
    bool _isTrackingSuspendedForRecovery = false;
};

} // namespace data
