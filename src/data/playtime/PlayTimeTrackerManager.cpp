/*
 * Measures foreground time and keeps it in two parts: seconds still in memory and seconds already
 * in the profile. OnFrame adds to the first, and a commit moves it to the second. Pause and focus
 * callbacks start a save when the app leaves the foreground, and a hook before each profile save
 * commits what is pending. Initialize must run before lifecycle saves are allowed; until then time
 * only gathers in memory or goes along with a save made elsewhere.
 */
#include "data/playtime/PlayTimeTrackerManager.h"

#include "data/CurrentSave.h"

namespace data {

REGISTER_COMPONENT(PlayTimeTrackerManager)

double PlayTimeTrackerManager::TotalPlayTimeInSeconds() const {
    // Before Initialize only the time in memory counts, even if a profile exists.
    const double committed = isInitialized && FindHub() ? CurrentProfile().TotalPlayTimeInSeconds : 0.0;
    return std::max(committed + sessionPlayTimeInSeconds, 0.0);
}

void PlayTimeTrackerManager::Initialize() {
    // Cleared before the early return, so that a second call after a recovery resumes counting
    // without adding another session.
    isTrackingSuspendedForRecovery = false;
    if (isInitialized || !FindHub()) return;
    isInitialized = true;
    hasUnsavedTime = true;
    ++CurrentProfile().TotalPlaySessions;
    Initialized();
    // The app may have gone to the background before this point. CanSave refused that request but
    // the flag stayed set, so the save is made up for here.
    if (!IsForegroundActive() && lifecycleSaveRequestedForCurrentBackground) RequestLifecycleProfileSave(true);
}

void PlayTimeTrackerManager::RequestBackgroundTransitionSave() {
    if (lifecycleSaveRequestedForCurrentBackground) return;
    lifecycleSaveRequestedForCurrentBackground = true;
    RequestLifecycleProfileSave(true);
}

// Leaves isInitialized alone. Clearing the queue flag also stops a running save loop from starting
// another pass.
void PlayTimeTrackerManager::PrepareForProfileRecovery() {
    sessionPlayTimeInSeconds = 0.0;
    profileCommitTimer = 0.0f;
    hasUnsavedTime = false;
    lifecycleSaveQueued = false;
    lifecycleSaveRequestedForCurrentBackground = false;
    isTrackingSuspendedForRecovery = true;
}

// Moves the time, so the total does not change: 100 s in the profile and 20 s in memory become 120
// s and 0 s.
void PlayTimeTrackerManager::CommitPendingTimeToProfile(bool requireInitialization) {
    if ((requireInitialization && !isInitialized) || sessionPlayTimeInSeconds <= 0.0 || !FindHub()) return;
    CurrentProfile().TotalPlayTimeInSeconds += sessionPlayTimeInSeconds;
    sessionPlayTimeInSeconds = 0.0;
    profileCommitTimer = 0.0f;
    hasUnsavedTime = true;
}

// At most one save task runs at a time. A request during a save is queued, and only if there is
// something new to write.
void PlayTimeTrackerManager::RequestLifecycleProfileSave(bool forceSaveRequest) {
    if (!CanSave()) return;
    CommitPendingTimeToProfile(true);
    if (isLifecycleSaveInProgress) {
        if (hasUnsavedTime) lifecycleSaveQueued = true;
    } else if (forceSaveRequest || hasUnsavedTime) {
        Start(SaveLifecycleProfile());
    }
}

void PlayTimeTrackerManager::OnCreated() {
    hasFocus = Application::HasFocus();
    DataHub::BeforeProfileSave.Subscribe(this, &PlayTimeTrackerManager::HandleBeforeProfileSave);
}

void PlayTimeTrackerManager::OnFrame() {
    if (!IsForegroundActive() || isTrackingSuspendedForRecovery) return;
    // Tested after the foreground check, so the flag waits for the first frame that would really
    // be counted.
    if (std::exchange(skipNextForegroundDelta, false)) return;
    const float seconds = Time::RealDelta();
    if (seconds <= 0.0f) return;

    hasUnsavedTime = true;
    profileCommitTimer += seconds;
    sessionPlayTimeInSeconds += seconds;
    if (profileCommitTimer >= ProfileCommitIntervalSeconds) CommitPendingTimeToProfile(true);
}

void PlayTimeTrackerManager::OnAppPause(bool pauseStatus) {
    const bool wasPaused = std::exchange(isPaused, pauseStatus);
    if (isPaused) {
        RequestBackgroundTransitionSave();
    } else if (wasPaused && hasFocus) {
        // Pause and focus come back in separate calls. Each handler checks the other's state, so
        // only the later of the two returns to the foreground.
        ReturnToForeground();
    }
}

void PlayTimeTrackerManager::OnAppFocus(bool focusStatus) {
    const bool hadFocus = std::exchange(hasFocus, focusStatus);
    if (!hasFocus) {
        RequestBackgroundTransitionSave();
    } else if (!hadFocus && !isPaused) {
        ReturnToForeground();
    }
}

// No later frame will come to run a queued save, so this one does not wait its turn. The engine finishes the write.
void PlayTimeTrackerManager::OnAppQuit() {
    if (CanSave()) Hub().SaveProfile();
}

// During a recovery the game restarts on blank roots, which must never reach the files.
bool PlayTimeTrackerManager::CanSave() const {
    return isInitialized && !isTrackingSuspendedForRecovery && FindHub();
}

void PlayTimeTrackerManager::HandleBeforeProfileSave() {
    // Passes false so that time gathered before Initialize is saved too. The commit sets
    // hasUnsavedTime, so the flag must be cleared after it.
    CommitPendingTimeToProfile(false);
    hasUnsavedTime = false;
}

void PlayTimeTrackerManager::ReturnToForeground() {
    lifecycleSaveRequestedForCurrentBackground = false;
    // The first frame back is as long as the whole absence.
    skipNextForegroundDelta = true;
}

Task<> PlayTimeTrackerManager::SaveLifecycleProfile() {
    isLifecycleSaveInProgress = true;
    // Runs however the coroutine ends; a flag left set would block all later lifecycle saves.
    const Finally finish([this] { isLifecycleSaveInProgress = false; });
    do {
        co_await Hub().SaveProfileAndWait();
    } while (std::exchange(lifecycleSaveQueued, false) && hasUnsavedTime);
}

} // namespace data
