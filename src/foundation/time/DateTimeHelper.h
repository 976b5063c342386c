#pragma once

#include "engine/core/DateTime.h"

/// Unix time, in seconds.
namespace foundation::DateTimeHelper {

/// In UTC, to the nearest millisecond.
engine::DateTime ConvertTimestampToDateTime(double timestamp);
/// Whole seconds, rounded down. A date of unspecified kind counts as local.
double ConvertDateTimeToTimestamp(engine::DateTime date);

} // namespace foundation::DateTimeHelper
