#pragma once

#include "engine/core/Time.h"

namespace battle {

/// The time from which the next interval counts. The cadence does not drift, and an idle weapon never fires a burst
/// to catch up.
inline double BookShot(double lastFireTime, float attackRate) {
    const double due = lastFireTime + attackRate;
    return attackRate <= 0 || Time::Now() - due > attackRate ? Time::Now() : due;
}

} // namespace battle
