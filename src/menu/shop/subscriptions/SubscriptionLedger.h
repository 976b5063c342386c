#pragma once

#include "data/rewards/Reward.h"
#include "data/rewards/RewardItemDTO.h"

namespace data {
struct SubscriptionData;
}

/// Writes a subscription's purchase and its daily claims into the account. The rewards are granted before anything is
/// saved, so they do not depend on the card, which only shows them afterwards.
namespace menu::SubscriptionLedger {

/// How long a card waits before it shows the collect effects.
inline constexpr float kEffectDelaySeconds = 0.1f;

struct Grant {
    Reward reward;
    RewardItems items;
};

/// For the store's success callback. It starts a fresh term, also while one runs.
std::vector<Grant> CompletePurchase(const SubscriptionData& subscription, Vec3 rewardPosition = {});
/// Nothing, and no change, unless the subscription is active and its next claim has opened.
std::optional<std::vector<Grant>> ClaimDaily(const SubscriptionData& subscription, Vec3 rewardPosition = {});

} // namespace menu::SubscriptionLedger
