#pragma once

#include "data/rewards/RewardItemDTO.h"

namespace menu {

/// The short flight of icons after something was bought or claimed. It grants nothing. Positions are screen pixels.
class PurchaseAnimationHandler : public Component {
public:
    /// Coins and gems only; `price` decides how many icons fly. An empty target means the header's counter.
    Task<> PlayAnimation(Vec3 start, CurrencyType currencyType, float price, Ref<Transform> target = {});
    void PlayRewardAnimation(const RewardItemDTO& rewardItem, Ref<Transform> startTarget);

private:
    float delayBetweenCoins = 0.2f;
    FIELDS(delayBetweenCoins)
};

} // namespace menu
