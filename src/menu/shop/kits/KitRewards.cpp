#include "menu/shop/kits/KitRewards.h"

#include "data/cards/CardFamily.h"
#include "economy/rewards/RewardSystem.h"
#include "engine/core/Strings.h"
#include "menu/shop/rewards/MergeRewardItems.h"

namespace menu::KitRewards {

using economy::RewardSystem;

namespace {

constexpr int BlueprintTypeCount = 3;
constexpr int GreenprintTypeCount = 2;

enum class Category { Blueprints, Greenprints, Other };

Category CategoryOf(RewardType type) {
    using enum RewardType;
    if (type == Blueprint || type == RandomBlueprint) return Category::Blueprints;
    return type == Greenprint || type == RandomGreenprint ? Category::Greenprints : Category::Other;
}

/// One addition to the stock for each type, however many prints there are.
template <class Card>
RewardItems Stock(RewardItems prints) {
    for (const RewardItemDTO& print : prints)
        CardFamily<Card>::AddPrints(CurrentInventory(), typename Card::Type(print.Index.value()), print.amount);
    return prints;
}

RewardItems GrantBlueprintsBatched(int amount) {
    return Stock<TurretItem>(RewardSystem::AddBlueprints(amount, BlueprintTypeCount, TurretType::None, false));
}

RewardItems GrantGreenprintsBatched(int amount) {
    return Stock<AbilityItem>(RewardSystem::AddGreenprints(amount, GreenprintTypeCount, AbilityType::None, false));
}

RewardItems MergeDuplicateRewards(const RewardItems& items) {
    RewardItems merged = MergeRewardItems(
        items, [](const RewardItemDTO& item) { return std::tuple(item.rewardType, item.Index, ToLower(item.text)); });
    std::ranges::stable_sort(merged, {}, [](const RewardItemDTO& item) { return CategoryOf(item.rewardType); });
    return merged;
}

RewardItems Grant(const Reward& reward, int multiplier) {
    const int total = reward.Amount * multiplier;
    if (CategoryOf(reward.rewardType) == Category::Blueprints) return GrantBlueprintsBatched(total);
    if (CategoryOf(reward.rewardType) == Category::Greenprints) return GrantGreenprintsBatched(total);
    RewardItems items;
    for (int i = 0; i < multiplier; ++i)
        std::ranges::move(RewardSystem::HandleReward(reward, false, SinkSourceReason::ShopKit),
                          std::back_inserter(items));
    return items;
}

} // namespace

RewardItems HandleRewards(const std::vector<Reward>& bundle, int multiplier) {
    if (multiplier < 1) return {};
    RewardItems items;
    for (const Reward& reward : bundle)
        std::ranges::move(Grant(reward, multiplier), std::back_inserter(items));
    return MergeDuplicateRewards(items);
}

} // namespace menu::KitRewards
