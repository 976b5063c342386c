#pragma once

#include "data/rewards/RewardItemDTO.h"

/// Grants the bundle of a kit. The caller saves.
namespace menu::KitRewards {

/// Gives the merged entries to show: blueprints, then greenprints, then the rest.
RewardItems HandleRewards(const std::vector<Reward>& bundle, int multiplier);

} // namespace menu::KitRewards
