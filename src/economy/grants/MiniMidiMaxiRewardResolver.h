#pragma once

#include "data/design/shop/MiniMidiMaxiConfig.h"
#include "data/rewards/Reward.h"

/// Turns the definitions of a tier, or of the tiers that it bundles, into rewards.
namespace economy::MiniMidiMaxiRewardResolver {

/// Coins, gems and keys are summed into one entry each.
std::vector<Reward> Resolve(const MiniMidiMaxiConfig& config, MiniMidiMaxiTierId tierId, int coinsPerHour);
/// With the coins that the player earns in an hour at present.
std::vector<Reward> Resolve(const MiniMidiMaxiConfig& config, MiniMidiMaxiTierId tierId);

} // namespace economy::MiniMidiMaxiRewardResolver
