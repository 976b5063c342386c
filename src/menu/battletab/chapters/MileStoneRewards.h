#pragma once

#include "data/design/rewards/MileStoneRewardData.h"
#include "data/rewards/RewardItemDTO.h"

namespace menu {

/// How a milestone's row is shown. Throws for an item that names nothing.
RewardItemDTO DescribeMileStoneReward(const MileStoneRewardData& row);
/// Grants one row and starts a save.
void AddRewardToProfile(const MileStoneRewardData& row);
/// `None` for a row that pays no currency.
CurrencyType CurrencyOf(const MileStoneRewardData& row);

} // namespace menu
