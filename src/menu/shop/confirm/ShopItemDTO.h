#pragma once

#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace menu {

/// What a card asks the player to confirm.
struct ShopItemDTO {
    RewardItemDTO rewardItem;
    /// The grant; it runs once, when the price has been paid.
    std::function<void()> action;
    /// The card, from which the reward flies to the collection.
    Ref<Transform> shopItem;
    /// A currency plays its own feedback instead of that flight.
    bool isCurrency = false;
};

} // namespace menu
