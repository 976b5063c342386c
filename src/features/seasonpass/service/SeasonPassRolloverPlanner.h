#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"
#include "features/seasonpass/service/SeasonPassActionResult.h"

/// Works out what a season still owes when it ends.
namespace features::SeasonPassRolloverPlanner {

void CollectExpiredRewards(const SeasonPassConfigSO& config, const SeasonPassProfileState& expiredState,
                           SeasonPassRecords& target);
/// A fresh state that holds nothing of the expired one but its debts, the older ones first.
SeasonPassProfileState PlanNextSeason(const SeasonPassConfigSO& config, const SeasonPassProfileState& expiredState,
                                      std::string seasonKey);

} // namespace features::SeasonPassRolloverPlanner
