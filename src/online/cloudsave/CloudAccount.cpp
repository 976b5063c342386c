#include "online/cloudsave/CloudAccount.h"

#include "data/CurrentSave.h"
#include "data/files/DataSecurityManager.h"
#include "data/save/JoinPurchases.h"
#include "data/store/SubscriptionDates.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"

namespace online::CloudAccount {
namespace {

/// Without what only tells who saved it, where and when.
Json HoldingsOf(UserAccount account) {
    account.gameCenterId.reset();
    account.deviceUniqueIdentifier.reset();
    account.lastGameVersion.reset();
    account.LastUtcTime = {};
    return ToJson(account);
}

template <class Value>
void TakeEntry(std::map<std::string, Value>& entries, const std::map<std::string, Value>& others,
               const std::string& key) {
    const auto other = others.find(key);
    if (other == others.end())
        entries.erase(key);
    else
        entries[key] = other->second;
}

/// Of two copies, the one with the later end is the newer, and at equal ends the one with the later claim.
bool HasNewerSubscription(const UserAccount& account, const UserAccount& other, const std::string& sku) {
    const auto datesOf = [&](const UserAccount& side) {
        return std::pair(SubscriptionDates::Read(side.endSubscriptionsDate, sku),
                         SubscriptionDates::Read(side.lastClaimDailySubscriptionsDate, sku));
    };
    return datesOf(account) > datesOf(other);
}

void JoinSubscriptions(UserAccount& account, const UserAccount& other) {
    for (const auto& [sku, end] : other.endSubscriptionsDate) {
        if (!HasNewerSubscription(other, account, sku)) continue;
        TakeEntry(account.endSubscriptionsDate, other.endSubscriptionsDate, sku);
        TakeEntry(account.lastClaimDailySubscriptionsDate, other.lastClaimDailySubscriptionsDate, sku);
        TakeEntry(account.subscriptionClaimCount, other.subscriptionClaimCount, sku);
    }
}

void Join(UserAccount& account, const UserAccount& other) {
    JoinPurchases(account, other);
    JoinSubscriptions(account, other);
    for (const std::string& pack : other.boughtChapterPacks) {
        if (std::ranges::find(account.boughtChapterPacks, pack) == account.boughtChapterPacks.end())
            account.boughtChapterPacks.push_back(pack);
    }
    account.isAdFree |= other.isAdFree;
    account.isBanned |= other.isBanned;
}

} // namespace

std::shared_ptr<UserAccount> Parse(const std::string& text) {
    try {
        if (const auto json = DataSecurityManager::EnsureChecksum(text)) {
            return std::make_shared<UserAccount>(FromJsonText<UserAccount>(*json));
        }
        BetterDebug::LogWarning("Cloud UserAccount checksum validation failed.");
    } catch (const std::exception& error) {
        BetterDebug::LogError(fmt::format("OnFetchAccount failed: {}", error.what()));
    }
    return nullptr;
}

void Apply(std::shared_ptr<UserAccount> account, const std::string& playerId) {
    const UserAccount& onDevice = CurrentAccount();
    const bool isOfThisPlayer = onDevice.gameCenterId.value_or("").empty() || onDevice.gameCenterId == playerId;
    if (isOfThisPlayer) Join(*account, onDevice);
    const bool keepsOldFile = !isOfThisPlayer && HoldingsOf(onDevice) != HoldingsOf(*account);
    account->gameCenterId = playerId;
    account->deviceUniqueIdentifier = Device().device->deviceId;
    account->lastGameVersion = AppVersion();
    Hub().ReplaceAccount(std::move(account), keepsOldFile);
}

} // namespace online::CloudAccount
