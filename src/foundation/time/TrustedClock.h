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
    /// A synchronisation is under way, and may still correct the date.
    static bool IsSynchronising();
    static void SetSynchronising(bool value);
    /// The date is a server's, and nothing is about to correct it.
    static bool IsTrusted() { return IsOnline().Value() && !IsSynchronising(); }
    /// True once a synchronisation has ended without being cancelled.
    static bool Initialized();
    static void SetInitialized(bool value);

    static void SetServerTime(DateTime trustedUtc);
    /// Shifts the clock until the next synchronisation.
    static DateTime EditUtcNow(int64_t milliseconds);
    static void OverrideOffset(int64_t milliseconds);
};

} // namespace foundation
