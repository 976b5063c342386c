#pragma once

#include "foundation/Prelude.h"

namespace economy {

ENUM(EOfflineEarningReward, Coin = 0, Xp = 1, DarkEssence = 2, Blue = 3, Green = 4)

/// The rate at which one kind of reward builds up while the player is away. Every query reads the profile afresh.
class OfflineEarningModel {
public:
    explicit OfflineEarningModel(EOfflineEarningReward type) : rewardType(type) {}

    EOfflineEarningReward RewardType() const { return rewardType; }
    /// The base rate, without the subscription bonus.
    int GetAmountPerHour() const;
    /// The subscription bonus for one hour.
    int PrivilegeAmount() const;
    int GetTotalEarnedAmount(int totalMinutes) const;

private:
    EOfflineEarningReward rewardType;
};

} // namespace economy
