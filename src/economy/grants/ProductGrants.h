#pragma once

#include "data/enums/CurrencyType.h"
#include "data/rewards/RewardItemDTO.h"

namespace data {
struct UserAccount;
struct UserProfile;
} // namespace data

namespace economy {

/// What one store product gives, made from the design data alone.
struct ProductGrant {
    std::vector<Reward> rewards;
    SinkSourceReason reason = SinkSourceReason::Unknown;
    /// Its currency counts as bought, which the account keeps, or else as earned by the profile.
    bool isCurrencyBought = true;
    /// What it changes beside the rewards.
    std::function<void(UserAccount&)> changeAccount = [](UserAccount&) {};
    /// Sets the end of what lasts for a time from now on. Empty for all else.
    std::function<void(UserAccount&)> startTerm = {};
    std::function<void(UserProfile&)> changeProfile = [](UserProfile&) {};
    /// A profile that takes the place of another one gets it again only within the season of its purchase.
    bool isForOneSeason = false;
    /// How that change is shown, if it has a picture of its own.
    RewardItems changeItems = {};
};

/// Nothing for an id that the design data does not sell.
std::optional<ProductGrant> FindProductGrant(const std::string& sku);
/// The next one, while any is locked.
void UnlockDeckSlot(UserProfile& profile);

} // namespace economy
