/*
 * Numbers the zones an ad can belong to, with 0 kept for none.
 */
#pragma once

#include "engine/core/Enum.h"

namespace data {

ENUM(AdZoneType, None = 0, Revive = 1, Gem = 2, Coin = 3, StandardChest = 4, OpalChest = 5, Daily = 6, BoostChest = 7,
     RemoveChest = 8, FreeEventSpinner = 9, OfflineEarningQuick = 10, LuckyRoulette = 11)

} // namespace data
