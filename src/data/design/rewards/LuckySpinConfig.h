#pragma once

#include "data/rewards/Reward.h"
#include "engine/assets/Asset.h"

namespace data {

/// One slice of the lucky wheel.
struct LuckySpinItemData {
    RewardType rewardType = RewardType::None;
    /// Its weight in the draw, shown as a percentage.
    float chance = 0;
    FIELDS(rewardType, chance)
};

/// One pack of the wheel's ticket shop.
struct LuckySpinShopData {
    std::string sku;
    /// 0 marks the free pack; the store gives the price of any other.
    float pricess = 0;
    /// How often it can be taken: the free pack in a day, any other ever.
    int chances = 0;
    /// The discount in percent.
    int offValue = 0;
    std::vector<Reward> rewards;
    FIELDS(sku, pricess, chances, offValue, rewards)

    bool IsAdCard() const { return pricess == 0; }
};

struct LuckySpinConfig {
    /// In the order of the wheel.
    std::vector<LuckySpinItemData> items;
    /// The free daily pack is the first.
    std::vector<LuckySpinShopData> luckySpinShopData;
    FIELDS(items, luckySpinShopData)

    static const LuckySpinConfig& Shipped() { return *Asset<LuckySpinConfig>("design/rewards/LuckySpin"); }
};

} // namespace data
