#pragma once

#include "engine/core/Enum.h"

namespace data {

/// The seasonal events that have looks and offers of their own.
ENUM(EventType, DataDriven = -1, None = 0, Halloween = 1, Xmas = 2, HalloweenDev = 3, BlackFriday = 4)

} // namespace data
