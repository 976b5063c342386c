/*
 * Computes when the next day and week begin, with much shorter spans while logging is on.
 */
#include "data/quests/QuestPeriods.h"

#include "foundation/logging/BetterDebug.h"

namespace data {
namespace {

constexpr int kDaysPerWeek = 7;
constexpr int kDevelopmentDayMinutes = 15;

} // namespace

DateTime QuestPeriods::GetNextDayTime(DateTime now) {
    return BetterDebug::CanLog() ? now.AddMinutes(kDevelopmentDayMinutes) : now.Date().AddDays(1).AddSeconds(1);
}

DateTime QuestPeriods::GetNextWeekTime(DateTime now) {
    // Any time on a Monday gives 00:00:01 on the next Monday, since Date drops the time of day.
    return BetterDebug::CanLog() ? now.AddHours(1) : now.Date().AddDays(kDaysPerWeek).AddSeconds(1);
}

} // namespace data
