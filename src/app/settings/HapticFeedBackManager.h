#pragma once

#include "engine/core/Enum.h"

namespace app {

ENUM(HapticPower, Small = 0, Medium = 1, Heavy = 2)

namespace HapticFeedBackManager {

/// Vibrates the device, unless the player has turned that off.
void Feedback(HapticPower power);

} // namespace HapticFeedBackManager
} // namespace app
