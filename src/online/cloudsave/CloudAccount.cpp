#include "online/cloudsave/CloudAccount.h"

#include "data/CurrentSave.h"
#include "data/files/DataSecurityManager.h"
#include "data/save/JoinPurchases.h"
#include "data/save/KeptSaves.h"
#include "data/store/SubscriptionDates.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace online::CloudAccount {
namespace {

/// Of a player whose account on this device was begun without his cloud's, and has not been joined with it since.
std::string UnreadKeyOf(const std::string& playerId) {
    return "CloudAccountUnread." + playerId;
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

/// Names every member, so that a new one does not compile until somebody has decided here how it is joined. What has no
/// line of its own takes the cloud's value, and the device's is lost.
void Join(UserAccount& account, UserAccount other, const std::string& playerId) {
    auto& [gameCenterId, LastUtcTime, deviceUniqueIdentifier, lastGameVersion, isBanned, boughtChapterPacks, isAdFree,
           endSubscriptionsDate, lastClaimDailySubscriptionsDate, subscriptionClaimCount, iapGem, iapCoin, iapSilverKey,
           iapGoldenKey, iapReviveCoin, iapSpinTicket, iapLegendaryToken, purchases] = account;
    if (Device().preferences->HasKey(UnreadKeyOf(playerId))) other.gameCenterId.reset();
    JoinPurchases(account, other);
    JoinSubscriptions(account, other);
    for (const std::string& pack : other.boughtChapterPacks) {
        if (std::ranges::find(boughtChapterPacks, pack) == boughtChapterPacks.end()) boughtChapterPacks.push_back(pack);
    }
    isAdFree |= other.isAdFree;
    isBanned |= other.isBanned;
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

bool IsAnothers(const std::string& playerId) {
    const std::string owner = CurrentAccount().gameCenterId.value_or("");
    return !playerId.empty() && !owner.empty() && owner != playerId;
}

std::string TextInForce() {
    return DataSecurityManager::ApplyChecksum(ToJson(CurrentAccount()).Dump());
}

void KeepForReturn() {
    KeptSaves::Keep(CurrentAccount(), *CurrentAccount().gameCenterId);
}

std::shared_ptr<UserAccount> JoinKept(std::shared_ptr<UserAccount> account, const std::string& playerId) {
    if (!account) account = std::make_shared<UserAccount>();
    if (const auto kept = KeptSaves::FindAccount(playerId)) Join(*account, *kept, playerId);
    account->gameCenterId = playerId;
    return account;
}

void Begin(const std::string& playerId) {
    if (!KeptSaves::FindAccount(playerId)) {
        Device().preferences->SetInt(UnreadKeyOf(playerId), 1);
        Device().preferences->Flush();
    }
    Apply(JoinKept(IsAnothers(playerId) ? nullptr : Hub().userAccount, playerId), playerId);
}

void OnJoinedWithCloud(const std::string& playerId) {
    Device().preferences->DeleteKey(UnreadKeyOf(playerId));
    Device().preferences->Flush();
}

void Apply(std::shared_ptr<UserAccount> account, const std::string& playerId) {
    if (!IsAnothers(playerId)) Join(*account, CurrentAccount(), playerId);
    account->gameCenterId = playerId;
    account->deviceUniqueIdentifier = Device().device->deviceId;
    account->lastGameVersion = AppVersion();
    Hub().ReplaceAccount(std::move(account));
}

} // namespace online::CloudAccount
