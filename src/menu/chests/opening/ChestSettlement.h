#pragma once

#include "data/rewards/RewardItemDTO.h"

/// What an opening is owed, however its presentation goes. Each step happens at most once for a record, and a failure
/// is logged and goes no further.
namespace menu::ChestSettlement {

void GrantDeferredRewards(ChestRewardDTO& opening);
void InvokeAction(ChestRewardDTO& opening);
/// Flies the shown rewards home from `origin`, and then counts the held counters up, one after another.
Task<> PlayCollectParticlesAndCommitCurrencyAsync(std::shared_ptr<ChestRewardDTO> opening, RewardItems shown,
                                                  Vec3 origin);
/// For an opening that is cut short: the grant, then the action, then the counters jump to their targets.
void SettleAtOnce(ChestRewardDTO& opening);

} // namespace menu::ChestSettlement
