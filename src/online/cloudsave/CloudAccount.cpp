#include "online/cloudsave/CloudAccount.h"

#include "data/CurrentSave.h"
#include "data/files/DataSecurityManager.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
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

void KeepDeviceAccountIfDiffering(const UserAccount& cloudAccount) {
    platform::Files& files = *Device().files;
    if (HoldingsOf(CurrentAccount()) == HoldingsOf(cloudAccount)) return;
    if (files.Exists(DataHub::kAccountFileName)) files.MoveAside(DataHub::kAccountFileName, "replaced");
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
    KeepDeviceAccountIfDiffering(*account);
    account->gameCenterId = playerId;
    account->deviceUniqueIdentifier = Device().device->deviceId;
    account->lastGameVersion = AppVersion();
    Hub().userAccount = std::move(account);
    Hub().SaveAccount();
}

} // namespace online::CloudAccount
