/*
 * Converts between Unix timestamps and dates by measuring from the UTC epoch.
 */
#include "foundation/time/DateTimeHelper.h"

#include <cmath>

namespace foundation::DateTimeHelper {

using engine::DateTime;

namespace {

DateTime Epoch() {
    return DateTime::Utc(1970, 1, 1);
}

} // namespace

DateTime ConvertTimestampToDateTime(double timestamp) {
    // Rounding down keeps the fraction positive before 1970 too: -0.25 becomes -1 second plus 750
    // milliseconds.
    const double seconds = std::floor(timestamp);
    const double milliseconds = std::round((timestamp - seconds) * 1000);
    return Epoch().AddSeconds(seconds) + engine::TimeSpan::FromMilliseconds(milliseconds);
}

double ConvertDateTimeToTimestamp(DateTime date) {
    const engine::TimeSpan sinceEpoch = date.ToUtc() - Epoch();
    const int64_t seconds = sinceEpoch.ticks / engine::TimeSpan::kTicksPerSecond;
    // Integer division cuts towards zero, so -1.5 seconds give -1 with a negative remainder,
    // corrected to -2.
    return static_cast<double>(sinceEpoch.ticks % engine::TimeSpan::kTicksPerSecond < 0 ? seconds - 1 : seconds);
}

} // namespace foundation::DateTimeHelper
