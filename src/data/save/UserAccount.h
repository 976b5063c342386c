#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/records/PurchaseRecord.h"
#include "foundation/Prelude.h"

namespace data {

/// The save root for account-level data and everything bought with real money.
struct UserAccount {
    std::optional<std::string> gameCenterId;
    DateTime LastUtcTime;
    std::optional<std::string> deviceUniqueIdentifier;
    std::optional<std::string> lastGameVersion;
    bool isBanned = false;
    std::vector<std::string> boughtChapterPacks;
    bool isAdFree = false;

    // By product id.
    std::map<std::string, std::string> endSubscriptionsDate;
    std::map<std::string, std::string> lastClaimDailySubscriptionsDate;
    std::map<std::string, int> subscriptionClaimCount;

    // The order differs from the profile's counters; both are part of the file format.
    int64_t iapGem = 0;
    int64_t iapCoin = 0;
    int64_t iapSilverKey = 0;
    int64_t iapGoldenKey = 0;
    int64_t iapReviveCoin = 0;
    int64_t iapSpinTicket = 0;
    int64_t iapLegendaryToken = 0;

    /// Every paid order, in the order of arrival.
    std::vector<PurchaseRecord> purchases;

    FIELDS(gameCenterId, LastUtcTime, deviceUniqueIdentifier, lastGameVersion, isBanned, boughtChapterPacks, isAdFree,
           endSubscriptionsDate, lastClaimDailySubscriptionsDate, subscriptionClaimCount, iapGem, iapCoin, iapSilverKey,
           iapGoldenKey, iapReviveCoin, iapSpinTicket, iapLegendaryToken, purchases)
};

} // namespace data
