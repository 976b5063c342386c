/*
 * Computes what a shop item really gives at the player's progress. Coin packs are scaled by size
 * and chapter, while the rewards of other items are copied with their amounts unchanged.
 */
#include "data/design/shop/ShopSection.h"

#include "data/CurrentSave.h"

namespace data {

namespace {

// Added to the base amount before the pack size multiplies it, so the largest pack gains 12 times
// 500 coins with each chapter.
constexpr double kCoinsPerChapter = 500;

/// How many times the smallest coin pack this is; 0 for everything else.
int CoinPackSize(SkuEnumType skuType) {
    switch (skuType) {
    case SkuEnumType::coin_pack_1:
        return 1;
    case SkuEnumType::coin_pack_2:
        return 3;
    case SkuEnumType::coin_pack_3:
        return 12;
    default:
        return 0;
    }
}

} // namespace

std::vector<Reward> SectionItem::GetRewards() const {
    return GetRewards(CurrentProgression().lastUnlockedChapter);
}

std::vector<Reward> SectionItem::GetRewards(int lastUnlockedChapter) const {
    const int packSize = CoinPackSize(skuType);
    std::vector<Reward> scaled;
    for (const Reward& reward : Rewards) {
        // With a base of 1000 and last unlocked chapter 3, this gives 1000 + 500 * 4 = 3000;
        // coin_pack_2 then yields 9000 and coin_pack_3 yields 36000. Chapter 0 already adds one
        // step of 500.
        const double grown = reward.Amount + kCoinsPerChapter * (lastUnlockedChapter + 1.0);
        scaled.push_back(
            {reward.rewardType, packSize > 0 ? TruncateToInt(packSize * grown) : reward.Amount, reward.chance});
    }
    return scaled;
}

} // namespace data
