/*
 * Compares moments with `TrustedClock::UtcNow()`; the stricter test also says no during a
 * synchronisation, and a duration is first turned into its end.
 */
#include "foundation/time/TimeUtils.h"

#include "foundation/time/TrustedClock.h"

namespace foundation::TimeUtils {

bool IsTimePassed(DateTime targetTime) {
    return TrustedClock::UtcNow() > targetTime;
}

bool HasSurelyPassed(DateTime targetTime) {
    return IsTimePassed(targetTime) && !TrustedClock::IsSynchronising();
}

bool IsTimePassed(TimeSpan duration, DateTime startTime) {
    return IsTimePassed(startTime + duration);
}

} // namespace foundation::TimeUtils
