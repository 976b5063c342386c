#pragma once

#include "foundation/Prelude.h"

namespace menu {

ENUM(DailyGemState, Free = 0, TwoAdLeft = 1, OneAdLeft = 2, ClaimedAll = 3)

/// The day's three gem claims: a free one, which starts the day, and two for ads with a wait between them.
namespace DailyGems {

inline constexpr double kCooldownHours = 24;
inline constexpr double kMinutesBetweenAds = 3;

/// Restores the claims first, if their day is over.
DailyGemState Refresh();
TimeSpan CooldownLeft();
void StartWaitBetweenAds();
/// Zero once it is over, and for holders of the Gold subscription.
TimeSpan WaitBetweenAdsLeft();
/// Grants and saves, unless the claim of that state has been taken meanwhile.
bool Claim(DailyGemState claim, int amount);

} // namespace DailyGems

} // namespace menu
