#pragma once

#include "engine/core/DateTime.h"
#include "foundation/Prelude.h"

namespace data {

/// A season: one calendar month in UTC. The end is exclusive.
struct SeasonPassPeriod {
    std::string Key;
    DateTime StartUtc;
    DateTime EndUtc;
};

namespace SeasonPassCalendar {
/// A time that is not marked as UTC counts as local.
SeasonPassPeriod GetPeriod(DateTime utcNow);
} // namespace SeasonPassCalendar

} // namespace data
