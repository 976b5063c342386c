#pragma once

#include "foundation/Prelude.h"

/// The lengths of the days and weeks that logins and quests count in.
namespace data::QuestPeriods {

/// One second after the next UTC midnight; a quarter of an hour from now while the log switch is on.
DateTime GetNextDayTime(DateTime now);
/// Six days later than that; an hour from now while the log switch is on.
DateTime GetNextWeekTime(DateTime now);

} // namespace data::QuestPeriods
