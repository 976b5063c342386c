#include "menu/chests/opening/ChestTrace.h"

namespace menu::ChestTrace {

void Line(std::string_view line) {
    Log::Info(fmt::format("[ShopChestRewardsView] {}", line));
}

uint32_t IdOf(const ChestRewardDTO& opening) {
    return uint32_t(std::hash<const ChestRewardDTO*>()(&opening));
}

std::string Describe(const RewardItemDTO& reward) {
    const std::string identity = fmt::format("{}:{}:{}", reward.rewardType, reward.Index.value_or(-1), reward.text);
    return fmt::format("{} (Amount: {}) HCode: {}", reward.text, reward.amount,
                       uint32_t(std::hash<std::string>()(identity)));
}

void List(std::string_view label, const RewardItems& rewards) {
    for (const RewardItemDTO& reward : rewards)
        Log::Info(fmt::format("  - {}: {}", label, Describe(reward)));
}

} // namespace menu::ChestTrace
