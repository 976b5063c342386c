#pragma once

#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace menu {

ENUM(DailyCoinState, Free = 0, OneAdLeft = 2, ClaimedAllFreeCoins = 3)

/// The day's two coin claims: a free one, which starts the day, and one for an ad.
namespace DailyCoins {

inline constexpr double kPeriodHours = 24;

/// Restores the claims first, if their day is over.
DailyCoinState Refresh();
/// Grants and saves, unless the claim of that state has been taken meanwhile.
bool Claim(DailyCoinState claim, const Reward& reward);

} // namespace DailyCoins

} // namespace menu
