#pragma once

#include "foundation/Prelude.h"

namespace boot {

/// Builds the service container, unless this run has built it already.
Task<> BuildServicesOnce();

} // namespace boot
