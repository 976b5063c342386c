/*
 * Maps a moment to its UTC month; ending at the next month's start leaves no gap between seasons.
 */
#include "data/design/rewards/SeasonPassCalendar.h"

namespace data {

SeasonPassPeriod SeasonPassCalendar::GetPeriod(DateTime utcNow) {
    const DateTime now = utcNow.ToUtc();
    const DateTime start = DateTime::Utc(now.Year(), now.Month(), 1);
    return {fmt::format("{:04}-{:02}", now.Year(), now.Month()), start, start.AddMonths(1)};
}

} // namespace data
