#pragma once

#include "engine/core/Cancellation.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"
#include "foundation/time/TrustedClock.h"

namespace app {

/// Synchronises the trusted clock, which is read through it.
class TimeManager : public SceneSingleton<TimeManager>, public TrustedClock {
public:
    /// Synchronises, and gives the online flag afterwards. With the prompt allowed, a failure asks the player to retry
    /// or play offline. A call made while one runs joins it. Cancelling the token, or the awaiting task, withdraws
    /// the prompt.
    Task<bool> Init(bool allowUserPrompt, CancellationToken token = {});
    /// One pass over the time sources.
    Task<bool> TrySyncServerTime();
    /// The player answered the last prompt with "Play offline".
    bool IsOfflineByChoice() const { return !_showConfirmationPanel; }
    /// While offline, has one quiet retry pending, until a server answers. They come sooner to a player who did not
    /// choose to play offline.
    void RetryLater();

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
