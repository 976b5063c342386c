#include "features/seasonpass/service/SeasonPassRolloverPlanner.h"

#include "features/seasonpass/service/SeasonPassClaimPolicy.h"
#include "foundation/math/Saturating.h"

namespace features::SeasonPassRolloverPlanner {

using namespace SeasonPassClaimPolicy;

void CollectExpiredRewards(const SeasonPassConfigSO& config, const SeasonPassProfileState& expiredState,
                           SeasonPassRecords& target) {
    for (const auto [level, track] : GetUnclaimedCells(config, expiredState)) {
        const SeasonPassRewardSlot* slot = config.GetReward(level, track);
        if (IsConfiguredSlot(config, slot)) AddOrAccumulate(target, {slot->rewardId, slot->amount});
    }
    const int64_t chests = CountUnclaimedExtraRewards(config, expiredState);
    AddOrAccumulate(target, {config.extraReward.rewardId, ClampToInt(chests * config.extraReward.Amount())});
}

SeasonPassProfileState PlanNextSeason(const SeasonPassConfigSO& config, const SeasonPassProfileState& expiredState,
                                      std::string seasonKey) {
    SeasonPassProfileState next = SeasonPassProfileState::Create(std::move(seasonKey));
    for (const SeasonPassRewardRecord& owed : expiredState.deferredSeasonEndRewards)
        AddOrAccumulate(next.deferredSeasonEndRewards, owed);
    CollectExpiredRewards(config, expiredState, next.deferredSeasonEndRewards);
    return next;
}

} // namespace features::SeasonPassRolloverPlanner
