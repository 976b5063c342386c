/*
 * Numbers the kinds of chest, with 0 standing for none.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

ENUM(ChestType, None = 0, Silver = 1, Gold = 2, Plat = 3, Great = 4, Tutorial = 5, DailyReward = 6,
     DailyRewardGolden = 7)

} // namespace data
