#include "features/rewards/chests/RewardChestButtonLogin.h"

#include "features/rewards/login/DailyRewardManager.h"
#include "features/rewards/login/LoginCalendar.h"

namespace features {

REGISTER_COMPONENT(RewardChestButtonLogin)

bool RewardChestButtonLogin::CanClaimInBatch() const {
    const DailyRewardStats& stats = DailyRewardManager::StatsData();
    return stats.CurrentChestInCycle >= Goal() && stats.LastClaimedChestIndex < Goal();
}

RewardState RewardChestButtonLogin::ReadState() const {
    const DailyRewardStats& stats = DailyRewardManager::StatsData();
    if (stats.CurrentChestInCycle < Goal()) return RewardState::Lock;
    if (stats.LastClaimedChestIndex >= Goal()) return RewardState::Claimed;
    const bool isNext = Goal() == stats.LastClaimedChestIndex + LoginCalendar::kDaysPerChest;
    return isNext ? RewardState::UnClaimed : RewardState::Lock;
}

int RewardChestButtonLogin::ShownGoal() const {
    return Goal() + LoginCalendar::Shipped().ChestCycleSize * DailyRewardManager::StatsData().LastChestCycle;
}

void RewardChestButtonLogin::MarkClaimedForBatch() {
    LoginCalendar::Shipped().CountClaimedChest(DailyRewardManager::StatsData());
}

} // namespace features
