#pragma once

#include "foundation/Prelude.h"

namespace boot {

/// Starts the analytics and attribution services, or leaves them off for this run when storage is short.
void StartAnalytics();

} // namespace boot
