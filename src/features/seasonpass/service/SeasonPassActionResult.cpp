/*
 * Builds and merges the records of what an action granted, and wraps them in a success or failure
 * result. Rewards are kept as lists with one entry per kind, so adding the same kind again raises
 * an amount instead of lengthening the list. Display items and catalog ids are merged separately,
 * by different keys.
 */
#include "features/seasonpass/service/SeasonPassActionResult.h"

#include "data/design/FindBy.h"
#include "foundation/math/Saturating.h"

namespace features {

// Adding 3 to a record of 2 gives 5, and a sum too large for an int stays at the limit instead of
// wrapping.
void AddOrAccumulate(SeasonPassRecords& records, const SeasonPassRewardRecord& reward) {
    if (reward.amount < 1) return;
    const SeasonPassRewardRecord normalized(reward.rewardId, reward.amount);
    SeasonPassRewardRecord* known = FindBy(records, &SeasonPassRewardRecord::rewardId, normalized.rewardId);
    if (!known) return records.push_back(normalized);
    known->amount = SaturatingAdd(known->amount, reward.amount);
}

void StrikeOff(SeasonPassRecords& records, const SeasonPassRewardRecord& reward) {
    if (SeasonPassRewardRecord* known = FindBy(records, &SeasonPassRewardRecord::rewardId, reward.rewardId))
        known->amount -= reward.amount;
    // Sweeps the whole list, not just the record touched: 5 less 5 is removed, and so is a record
    // that went below zero. An unknown id subtracts nothing.
    std::erase_if(records, [](const SeasonPassRewardRecord& record) { return record.amount < 1; });
}

// Items are the same kind only when type, index and text all match. The first of a kind is copied
// without its price, and later ones add only their amount.
void SeasonPassGrantBatch::AddRewardItems(const RewardItems& items) {
    for (const RewardItemDTO& item : items) {
        const auto known = std::ranges::find_if(rewardItems, [&](const RewardItemDTO& other) {
            return other.rewardType == item.rewardType && other.Index == item.Index && other.text == item.text;
        });
        if (known == rewardItems.end())
            rewardItems.push_back(item.CopyWithoutPrice());
        else
            known->amount = SaturatingAdd(known->amount, item.amount);
    }
}

void SeasonPassGrantBatch::AddConfiguredReward(std::string_view rewardId, int amount) {
    AddOrAccumulate(configuredRewards, {rewardId, amount});
}

void SeasonPassGrantBatch::AddPostLevelCapChests(int amount) {
    // A negative amount counts as 0, so the counter cannot be lowered this way.
    PostLevelCapChestCount += std::max(amount, 0);
}

void SeasonPassGrantBatch::Merge(const SeasonPassGrantBatch& other) {
    AddRewardItems(other.rewardItems);
    for (const SeasonPassRewardRecord& record : other.configuredRewards)
        AddOrAccumulate(configuredRewards, record);
    AddPostLevelCapChests(other.PostLevelCapChestCount);
}

SeasonPassActionResult SeasonPassActionResult::Succeeded(SeasonPassGrantBatch grantedRewards, int scoreAdded,
                                                         int gemCost) {
    return {SeasonPassFailure::None, {}, gemCost, scoreAdded, std::move(grantedRewards)};
}

// A failure may still carry rewards, for an action that granted something before it stopped. Its
// added score is always 0.
SeasonPassActionResult SeasonPassActionResult::Failed(SeasonPassFailure failure, std::string message, int gemCost,
                                                      SeasonPassGrantBatch grantedRewards) {
    return {failure, std::move(message), gemCost, 0, std::move(grantedRewards)};
}

} // namespace features
