#pragma once

#include "data/rewards/RewardItemDTO.h"

namespace data {
struct SubscriptionData;
}

/// Writes a subscription's daily claims into the account. The rewards are granted before anything is saved, so they do
/// not depend on the card, which only shows them afterwards.
namespace menu::SubscriptionLedger {

/// Nothing, and no change, unless the subscription is active and its next claim has opened.
std::optional<RewardItems> ClaimDaily(const SubscriptionData& subscription, Vec3 rewardPosition = {});

} // namespace menu::SubscriptionLedger
