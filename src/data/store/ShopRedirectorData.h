#pragma once

#include <functional>

#include "data/enums/RewardType.h"
#include "data/enums/ShopTypes.h"

namespace data {

/// What the prompt for a missing resource offers, and what it does once the player has paid.
struct ShopRedirectorData {
    data::RewardType RewardType = data::RewardType::None;
    SectionType TargetSectionType = SectionType::None;
    int MissingAmount = 0;
    int GemCostAmount = 0;
    std::function<void()> OnPurchaseSuccess = {};
    std::function<void()> OnGoToShop = {};
    std::function<void()> OnPaymentFinished = {};
    std::function<bool()> OnTryCommit = {};
};

} // namespace data
