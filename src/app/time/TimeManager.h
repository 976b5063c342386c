#pragma once

#include "engine/core/Cancellation.h"
#include "foundation/Observer.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace app {

/// The one clock for everything that must not follow a player who changes the device's: device UTC, corrected by the
/// offset from the last synchronisation of this run. The clock and its flags work without an instance.
class TimeManager : public SceneSingleton<TimeManager> {
public:
    static DateTime UtcNow();
    static bool IsInCooldown(DateTime end) { return UtcNow() < end; }
    static DateTime GetDateTimeFromEpochTime(int64_t unixSeconds);

    /// Whether the last synchronisation succeeded. Listeners hear of every successful one.
    static Observer<bool>& IsOnline();
    static void SetOnlineState(bool isOnline, bool forceNotify = false);
    /// True once an `Init` has ended without being cancelled.
    static bool Initialized();
    static void SetInitialized(bool value);

    static void SetServerTime(DateTime trustedUtc);
    /// Shifts the clock until the next synchronisation.
    static DateTime EditUtcNow(int64_t milliseconds);
    static void OverrideOffset(int64_t milliseconds);

    /// Synchronises, and gives the online flag afterwards. With the prompt allowed, a failure asks the player to retry
    /// or play offline. A call made while one runs joins it. Cancelling the token, or the awaiting task, withdraws
    /// the prompt.
    Task<bool> Init(bool allowUserPrompt, CancellationToken token = {});
    /// One pass over the time sources.
    Task<bool> TrySyncServerTime();
    /// The player answered the last prompt with "Play offline".
    bool IsOfflineByChoice() const { return !_showConfirmationPanel; }

private:
    enum class ConfirmResult { Retry, Offline };

    Task<> Synchronize(bool allowUserPrompt);
    Task<> SyncOrAskPlayer(bool allowUserPrompt);
    Task<bool> TrySource(std::string name, Task<std::optional<DateTime>> source);
    Task<ConfirmResult> ShowConfirmationPanelAsync();
    void StartBackgroundRetry();
    Task<> RetryConnectingInBackgroundAsync();
    void CancelBackgroundRetry();

    bool _showConfirmationPanel = true;
    /// Raised when the running synchronisation ends.
    std::optional<Signal> running;
    TaskHandle backgroundRetry;
};

} // namespace app
