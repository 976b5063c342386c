/*
 * Each frame's real time goes into a session counter, which commits empty into the profile; the
 * reported total is the sum of both. Leaving the foreground leads to a save through a single task
 * that can repeat itself, and every profile save announced by BeforeProfileSave picks up the
 * pending seconds first. The first Initialize also hands the analytics a callback to read the
 * total. Recovery goes in pairs: PrepareForProfileRecovery stops the counting and the next
 * Initialize lets it go on.
 */
#include "data/progression/PlayTimeTrackerManager.h"

#include "analytics/AnalyticManager.h"
#include "data/CurrentSave.h"
#include "foundation/math/Saturating.h"

namespace data {

REGISTER_COMPONENT(PlayTimeTrackerManager)

double PlayTimeTrackerManager::TotalPlayTimeInSeconds() const {
    const double committed = _isInitialized && FindHub() ? CurrentProfile().TotalPlayTimeInSeconds : 0.0;
    // The floor at zero covers a negative total in the profile.
    return std::max(committed + _sessionPlayTimeInSeconds, 0.0);
}

void PlayTimeTrackerManager::Initialize() {
    _isTrackingSuspendedForRecovery = false;
    // Without a profile nothing is marked, so Initialize can be called again later.
    if (_isInitialized || !FindHub()) return;
    _isInitialized = true;
    // The new session count has to be saved even if no time has passed yet.
    _hasUnsavedTime = true;
    CountUp(CurrentProfile().TotalPlaySessions);
    Initialized();
    analytics::AnalyticManager::SetPlayTimeSource(
        [tracker = Ref<PlayTimeTrackerManager>(this)]() -> std::optional<double> {
            // The callback may outlive this component, so it checks its Ref and reports no value
            // once the tracker is gone.
            if (!tracker) return std::nullopt;
            return tracker->TotalPlayTimeInSeconds();
        });
    // Catches up on a background save that CanSave turned down because tracking had not started.
    if (!IsForegroundActive() && _lifecycleSaveRequestedForCurrentBackground) RequestLifecycleProfileSave(true);
}

void PlayTimeTrackerManager::RequestBackgroundTransitionSave() {
    // Losing focus and being paused often come together; the flag lets only the first of them ask
    // for a save. ReturnToForeground clears it for the next absence.
    if (_lifecycleSaveRequestedForCurrentBackground) return;
    _lifecycleSaveRequestedForCurrentBackground = true;
    RequestLifecycleProfileSave(true);
}

void PlayTimeTrackerManager::PrepareForProfileRecovery() {
    _sessionPlayTimeInSeconds = 0.0;
    _profileCommitTimer = 0.0f;
    // With no unsaved time and no queued request, a save task that is still running ends after its
    // current write.
    _hasUnsavedTime = false;
    _lifecycleSaveQueued = false;
    _lifecycleSaveRequestedForCurrentBackground = false;
    _isTrackingSuspendedForRecovery = true;
}

void PlayTimeTrackerManager::CommitPendingTimeToProfile(bool requireInitialization) {
    // The guard on zero also keeps hasUnsavedTime from being raised when there is nothing to move.
    if ((requireInitialization && !_isInitialized) || _sessionPlayTimeInSeconds <= 0.0 || !FindHub()) return;
    CurrentProfile().TotalPlayTimeInSeconds += _sessionPlayTimeInSeconds;
    _sessionPlayTimeInSeconds = 0.0;
    _profileCommitTimer = 0.0f;
    _hasUnsavedTime = true;
}

void PlayTimeTrackerManager::RequestLifecycleProfileSave(bool forceSaveRequest) {
    if (!CanSave()) return;
    // Commits before the decision below, because a commit raises _hasUnsavedTime and so can itself
    // be the reason to save.
    CommitPendingTimeToProfile(true);
    if (_isLifecycleSaveInProgress) {
        // A forced request is not queued when nothing is unsaved, as the running save already
        // covers it.
        if (_hasUnsavedTime) _lifecycleSaveQueued = true;
    } else if (forceSaveRequest || _hasUnsavedTime) {
        Start(SaveLifecycleProfile());
    }
}

void PlayTimeTrackerManager::OnCreated() {
    // The focus callback tells only of changes, so the starting state is read here. An app that
    // starts without focus counts nothing until it gets it.
    _hasFocus = Application::HasFocus();
    DataHub::BeforeProfileSave.Subscribe(this, &PlayTimeTrackerManager::HandleBeforeProfileSave);
}

void PlayTimeTrackerManager::OnFrame() {
    if (!IsForegroundActive() || _isTrackingSuspendedForRecovery) return;
    if (std::exchange(_skipNextForegroundDelta, false)) return;
    const float seconds = Time::RealDelta();
    if (seconds <= 0.0f) return;

    _hasUnsavedTime = true;
    _profileCommitTimer += seconds;
    _sessionPlayTimeInSeconds += seconds;
    // With the timer at 59.9 s, a frame of 0.2 s brings it to 60.1 s and commits. This only
    // updates the profile in memory; it does not ask for a save.
    if (_profileCommitTimer >= ProfileCommitIntervalSeconds) CommitPendingTimeToProfile(true);
}

void PlayTimeTrackerManager::OnAppPause(bool pauseStatus) {
    const bool wasPaused = std::exchange(_isPaused, pauseStatus);
    if (_isPaused) {
        RequestBackgroundTransitionSave();
    } else if (wasPaused && _hasFocus) {
        // If focus is still missing, counting stays off and OnAppFocus completes the return when
        // focus arrives.
        ReturnToForeground();
    }
}

void PlayTimeTrackerManager::OnAppFocus(bool focusStatus) {
    const bool hadFocus = std::exchange(_hasFocus, focusStatus);
    if (!_hasFocus) {
        RequestBackgroundTransitionSave();
    } else if (!hadFocus && !_isPaused) {
        ReturnToForeground();
    }
}

// No later frame will come to run a queued save, so this one does not wait its turn. The engine finishes the write.
void PlayTimeTrackerManager::OnAppQuit() {
    if (CanSave()) Hub().SaveProfile();
}

// During a recovery the game restarts on blank roots, which must never reach the files.
bool PlayTimeTrackerManager::CanSave() const {
    return _isInitialized && !_isTrackingSuspendedForRecovery && FindHub();
}

void PlayTimeTrackerManager::HandleBeforeProfileSave() {
    CommitPendingTimeToProfile(false);
    // Has to follow the commit, which raises the flag again. Time counted after this point marks
    // the profile as unsaved for the next pass.
    _hasUnsavedTime = false;
}

void PlayTimeTrackerManager::ReturnToForeground() {
    _lifecycleSaveRequestedForCurrentBackground = false;
    // The first frame back is as long as the whole absence.
    _skipNextForegroundDelta = true;
}

Task<> PlayTimeTrackerManager::SaveLifecycleProfile() {
    _isLifecycleSaveInProgress = true;
    const Finally finish([this] { _isLifecycleSaveInProgress = false; });
    do {
        // The wait can span many frames, in which new time may gather and a new request may set
        // the queue flag. Another pass follows only if both hold.
        co_await Hub().SaveProfileAndWait();
    } while (std::exchange(_lifecycleSaveQueued, false) && _hasUnsavedTime);
}

} // namespace data
