#pragma once

#include "data/rewards/RewardItemDTO.h"

namespace data {

/// What a paid order brought, for whoever shows it.
struct PurchasedGoods {
    std::string sku;
    RewardItems items;
    /// False when another profile took over: it is given what the player had bought before.
    bool isNew = true;
};

} // namespace data
