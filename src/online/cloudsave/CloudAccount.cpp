#include "online/cloudsave/CloudAccount.h"

#include "data/CurrentSave.h"
#include "data/files/DataSecurityManager.h"
#include "data/save/JoinPurchases.h"
#include "data/store/SubscriptionDates.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/encoding/Digest.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace online::CloudAccount {
namespace {

/// The name does not tell who the player is.
std::string KeptFileOf(const std::string& playerId) {
    constexpr size_t kDigits = 16;
    return fmt::format("{}.of-{}", DataHub::kAccountFileName,
                       Digest::ToHex(Digest::Sha256(playerId)).substr(0, kDigits));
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

bool IsAnothers(const std::string& playerId) {
    const std::string owner = CurrentAccount().gameCenterId.value_or("");
    return !playerId.empty() && !owner.empty() && owner != playerId;
}

std::string TextInForce() {
    return DataSecurityManager::ApplyChecksum(ToJson(CurrentAccount()).Dump());
}

void KeepForReturn() {
    const std::string name = KeptFileOf(*CurrentAccount().gameCenterId);
    const std::string text = TextInForce();
    if (Device().files->Read(name) != text) Device().files->Replace(name, text);
}

std::shared_ptr<UserAccount> JoinKept(std::shared_ptr<UserAccount> cloudAccount, const std::string& playerId) {
    auto account = cloudAccount ? std::move(cloudAccount) : std::make_shared<UserAccount>();
    const auto text = Device().files->Read(KeptFileOf(playerId));
    if (const auto kept = text ? Parse(*text) : nullptr) Join(*account, *kept);
    account->gameCenterId = playerId;
    return account;
}

void Apply(std::shared_ptr<UserAccount> account, const std::string& playerId) {
    if (!IsAnothers(playerId)) Join(*account, CurrentAccount());
    account->gameCenterId = playerId;
    account->deviceUniqueIdentifier = Device().device->deviceId;
    account->lastGameVersion = AppVersion();
    Hub().ReplaceAccount(std::move(account));
}

} // namespace online::CloudAccount
