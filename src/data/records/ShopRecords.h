#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/enums/CardTypes.h"
#include "data/enums/RewardType.h"
#include "foundation/Prelude.h"

namespace data {

/// The saved part of one daily-deal card; its price icon and reward are rebuilt from this.
struct DailyShopCardDto {
    std::string title;
    std::string price;
    RewardType rewardType = RewardType::None;
    int amount = 0;
    int discountPercentage = 0;
    /// The drawn turret or ability type; empty for the gem card.
    std::optional<int> Index;
    std::string sku;
    bool alreadyBought = false;
    bool mergeableAfterClaim = false;
    int slotIndex = 0;

    FIELDS(title, price, rewardType, amount, discountPercentage, Index, sku, alreadyBought, mergeableAfterClaim,
           slotIndex)
};

struct LastDailyShopUpdate {
    double lastUptimePerHours = 0.0;
    DateTime RefreshTime;
    bool hasRefreshed = false;
    std::optional<std::vector<DailyShopCardDto>> savedItems;

    FIELDS(lastUptimePerHours, RefreshTime, hasRefreshed, savedItems)
};

struct HighPowerSupplyState {
    int64_t totalOpenings = 0;
    std::vector<TurretType> wishlistTurrets;
    std::vector<AbilityType> wishlistAbilities;
    int wishlistSaveCount = 0;
    int wishlistBoostedDropCount = 0;

    FIELDS(totalOpenings, wishlistTurrets, wishlistAbilities, wishlistSaveCount, wishlistBoostedDropCount)
};

/// The offer pack whose splash is active.
struct OfferPackSplashSaveData {
    std::optional<std::string> sku;
    std::optional<std::string> eventKey;
    std::optional<std::string> campaignId;
    DateTime endTime;

    bool HasData() const;
    /// An offer without an end time never expires.
    bool IsExpired(DateTime now) const;
    bool Matches(const OfferPackSplashSaveData& other) const;

    FIELDS(sku, eventKey, campaignId, endTime)
};

ENUM(MiniMidiMaxiLifecycleState, Locked = 0, Ready = 1, Active = 2, Cooldown = 3)

/// The state of the three-tier limited-time offer.
struct MiniMidiMaxiSaveData {
    int schemaVersion = 1;
    int opportunityNumber = 0;
    std::string opportunityId;
    MiniMidiMaxiLifecycleState state = MiniMidiMaxiLifecycleState::Locked;
    DateTime firstShownAtUtc;
    DateTime expiresAtUtc;
    DateTime cooldownUntilUtc;
    std::string purchasedSku;

    FIELDS(schemaVersion, opportunityNumber, opportunityId, state, firstShownAtUtc, expiresAtUtc, cooldownUntilUtc,
           purchasedSku)
};

} // namespace data
