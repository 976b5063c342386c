#pragma once

#include "foundation/Observer.h"
#include "foundation/Prelude.h"

namespace foundation {

/// The one clock for everything that must not follow a player who changes the device's: device UTC, corrected by the
/// offset from the last synchronisation of this run. `TimeManager` synchronises it.
struct TrustedClock {
    static DateTime UtcNow();
    static bool IsInCooldown(DateTime end) { return UtcNow() < end; }
    static DateTime GetDateTimeFromEpochTime(int64_t unixSeconds);

    /// Whether the last synchronisation succeeded. Listeners hear of every successful one.
    static Observer<bool>& IsOnline();
    static void SetOnlineState(bool isOnline, bool forceNotify = false);
    /// A synchronisation is under way, or due when the player is back, and may still correct the date.
    static bool IsSynchronising();
    /// Beginning one takes the trust away until a server has answered.
    static void SetSynchronising(bool value);
    /// The date is a server's. Until it is, nothing may be judged to have ended or begun for good: such a judgement
    /// waits, or is kept as undated and settled with the first right date.
    static bool IsTrusted();
    /// The device's date has been changed since a server told the time, and has taken this clock along.
    static bool HasJumped();
    /// True once a synchronisation has ended without being cancelled.
    static bool Initialized();
    static void SetInitialized(bool value);

    static void SetServerTime(DateTime trustedUtc);
    /// Shifts the clock until the next synchronisation.
    static DateTime EditUtcNow(int64_t milliseconds);
    static void OverrideOffset(int64_t milliseconds);
};

} // namespace foundation
