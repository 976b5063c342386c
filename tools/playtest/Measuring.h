#pragma once

#include "engine/core/Json.h"
#include "support/FrameCosts.h"

namespace playtest {

using support::ThreadSeconds;

/// From some fixed moment.
double WallSeconds();
/// The same for all of this process's threads, from its start.
double ProcessSeconds();
double ResidentMegabytes();
/// For a report.
double Rounded(double value, int decimals);
/// The longest frames, and how many took longer than a frame may.
void AddFrameCosts(engine::Json& report);

} // namespace playtest
