#pragma once

#include "engine/core/Enum.h"

namespace features {

/// What a day of the calendar or a reward chest shows.
ENUM(RewardState, Lock = 0, Claimed = 1, UnClaimed = 2, UnClaimedLock = 3)
/// The daily popup as the player opens it, or as a new day does.
ENUM(QuestsPopupPreset, Default = 0, FirstLogin = 1)

} // namespace features
