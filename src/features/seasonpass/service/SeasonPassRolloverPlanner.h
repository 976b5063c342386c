#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"
#include "features/seasonpass/service/SeasonPassActionResult.h"

/// Works out which season is due, and what a season still owes when it ends.
namespace features::SeasonPassRolloverPlanner {

void CollectExpiredRewards(const SeasonPassConfigSO& config, const SeasonPassProfileState& expiredState,
                           SeasonPassRecords& target);
/// The state for that month: the one that a wrong date had ended, or else a fresh one. It takes on the expired one's
/// debts, the older ones first, and keeps the expired one itself in case its month is not over.
SeasonPassProfileState PlanNextSeason(const SeasonPassConfigSO& config, SeasonPassProfileState expiredState,
                                      std::string seasonKey);
/// Answers whether the season changed. A month before the saved one is a wrong date: either today's, which changes
/// nothing, or, if today's is trusted, the one that the season was begun under.
bool TurnTo(const SeasonPassConfigSO& config, SeasonPassProfileState& state, const std::string& seasonKey,
            bool isDateTrusted);
/// For a trusted date. Drops the ended seasons; what was bought, and not yet rewarded, in a month that has not come yet
/// stays, and so does a pass that was bought under a date that nobody vouched for.
void SettleSeason(const SeasonPassConfigSO& config, SeasonPassProfileState& state);

} // namespace features::SeasonPassRolloverPlanner
