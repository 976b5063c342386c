#pragma once

#include "engine/core/DateTime.h"

/// Expiry tests against the trusted clock. A moment has passed only once the clock is strictly later.
namespace foundation::TimeUtils {

bool IsTimePassed(engine::DateTime targetTime);
/// Not while the date may still be corrected: for what a wrong one would give away.
bool HasSurelyPassed(engine::DateTime targetTime);
bool IsTimePassed(engine::TimeSpan duration, engine::DateTime startTime);

} // namespace foundation::TimeUtils
