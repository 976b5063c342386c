/*
 * Turns a configured tier into concrete rewards. The tier's definitions are gathered, each is
 * converted to a reward with a whole amount, and equal currencies are summed into one entry. The
 * shorter `Resolve` supplies the hourly coin rate from the offline earnings; the longer one
 * depends only on its arguments.
 */
#include "economy/grants/MiniMidiMaxiRewardResolver.h"

#include "data/design/FindBy.h"
#include "economy/rewards/OfflineEarningModel.h"
#include "foundation/math/Saturating.h"

namespace economy::MiniMidiMaxiRewardResolver {

namespace {

std::vector<MiniMidiMaxiRewardDefinition> GetDefinitions(const MiniMidiMaxiConfig& config, MiniMidiMaxiTierId tierId) {
    const MiniMidiMaxiTierConfig* tier = config.GetTier(tierId);
    if (!tier) return {};
    // A tier that includes others gives their rewards in place of its own. Only one level is
    // followed, so tiers that include each other cannot cause endless recursion. Unknown tiers add
    // nothing.
    if (tier->includedTiers.empty()) return tier->rewards;
    std::vector<MiniMidiMaxiRewardDefinition> definitions;
    for (const MiniMidiMaxiTierId id : tier->includedTiers) {
        if (const MiniMidiMaxiTierConfig* included = config.GetTier(id))
            definitions.insert(definitions.end(), included->rewards.begin(), included->rewards.end());
    }
    return definitions;
}

Reward MakeReward(RewardType type, float amount) {
    return {.rewardType = type, .Amount = std::max(0, RoundToInt(amount)), .chance = Reward::kCertain};
}

Reward ToReward(const MiniMidiMaxiRewardDefinition& definition, int coinsPerHour) {
    using enum MiniMidiMaxiRewardKind;
    switch (definition.kind) {
    case Gem:
        return MakeReward(RewardType::Gem, definition.amount);
    case Blueprint:
        return MakeReward(RewardType::Blueprint, definition.amount);
    case RandomBlueprint:
        return MakeReward(RewardType::RandomBlueprint, definition.amount);
    case GoldenKey:
        return MakeReward(RewardType::GoldenKey, definition.amount);
    case CoinToken:
        // The amount counts hours of coin income: 1.5 at 200 coins per hour becomes 300 coins.
        return MakeReward(RewardType::Coin, definition.amount * float(coinsPerHour));
    }
    // Reached only by a value outside the listed kinds.
    return MakeReward(RewardType::None, 0);
}

bool CanAggregate(RewardType type) {
    // Other kinds keep one entry per definition, so two blueprint rewards stay separate.
    return type == RewardType::Coin || type == RewardType::Gem || type == RewardType::GoldenKey;
}

} // namespace

std::vector<Reward> Resolve(const MiniMidiMaxiConfig& config, MiniMidiMaxiTierId tierId, int coinsPerHour) {
    std::vector<Reward> rewards;
    for (const MiniMidiMaxiRewardDefinition& definition : GetDefinitions(config, tierId)) {
        if (definition.amount <= 0) continue;
        const Reward reward = ToReward(definition, coinsPerHour);
        // A summed currency stays where it first appeared: Gem 5, Blueprint 1, Gem 10 becomes Gem
        // 15, Blueprint 1. The sum saturates instead of overflowing.
        const auto same = std::ranges::find(rewards, reward.rewardType, &Reward::rewardType);
        if (same != rewards.end() && CanAggregate(reward.rewardType)) {
            same->Amount = SaturatingAdd(same->Amount, reward.Amount);
        } else {
            rewards.push_back(reward);
        }
    }
    return rewards;
}

std::vector<Reward> Resolve(const MiniMidiMaxiConfig& config, MiniMidiMaxiTierId tierId) {
    return Resolve(config, tierId, OfflineEarningModel(EOfflineEarningReward::Coin).GetAmountPerHour());
}

} // namespace economy::MiniMidiMaxiRewardResolver
