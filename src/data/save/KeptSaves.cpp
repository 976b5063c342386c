/*
 * Keeps profiles and accounts in files named after the ordinary save and a digest of the player's
 * id, and reads them back. Both kinds pass through the same two templates, which add a checksum
 * when writing and check it when reading. The accounts of other players are found by listing the
 * files, because a name cannot be turned back into an id.
 */
#include "data/save/KeptSaves.h"

#include "data/DataHub.h"
#include "data/files/DataSecurityManager.h"
#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"
#include "foundation/encoding/Digest.h"
#include "foundation/logging/BetterDebug.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace data::KeptSaves {
namespace {

// `FindAccountsOfOthers` recognises kept files by this mark, so changing it would leave those
// already on the device unfound.
constexpr const char* kMark = ".of-";

/// The name does not tell who the player is.
std::string FileOf(const std::string& saveName, const std::string& playerId) {
    constexpr size_t kDigits = 16;
    // Sixteen hex digits are the first 64 bits of the digest. The same id gives the same name, so
    // keeping a save again replaces the earlier one.
    return saveName + kMark + Digest::ToHex(Digest::Sha256(playerId)).substr(0, kDigits);
}

template <class Root>
void Write(const std::string& name, const Root& root) {
    const std::string text = DataSecurityManager::ApplyChecksum(ToJson(root).Dump());
    // A file that already holds this text is not written again.
    if (Device().files->Read(name) != text) Device().files->Replace(name, text);
}

template <class Root>
std::shared_ptr<Root> Read(const std::string& name) {
    const auto text = Device().files->Read(name);
    if (!text) return nullptr;
    // A failed checksum and unreadable JSON both end at the warning below. Other exceptions pass
    // through to the caller.
    try {
        if (const auto json = DataSecurityManager::EnsureChecksum(*text))
            return std::make_shared<Root>(FromJsonText<Root>(*json));
    } catch (const JsonError&) {
    }
    BetterDebug::LogWarning(name + " is damaged, and is ignored.");
    return nullptr;
}

} // namespace

void Keep(const UserProfile& profile, const std::string& playerId) {
    Write(FileOf(DataHub::kProfileFileName, playerId), profile);
}

void Keep(const UserAccount& account, const std::string& playerId) {
    Write(FileOf(DataHub::kAccountFileName, playerId), account);
}

std::shared_ptr<UserProfile> FindProfile(const std::string& playerId) {
    return Read<UserProfile>(FileOf(DataHub::kProfileFileName, playerId));
}

std::shared_ptr<UserAccount> FindAccount(const std::string& playerId) {
    return Read<UserAccount>(FileOf(DataHub::kAccountFileName, playerId));
}

std::vector<std::shared_ptr<UserAccount>> FindAccountsOfOthers(const std::string& playerId) {
    std::vector<std::shared_ptr<UserAccount>> accounts;
    for (const std::string& name : Device().files->List("")) {
        if (!name.starts_with(std::string(DataHub::kAccountFileName) + kMark)) continue;
        if (name == FileOf(DataHub::kAccountFileName, playerId)) continue;
        // A damaged account is left out, and the search goes on with the next file.
        if (auto account = Read<UserAccount>(name)) accounts.push_back(std::move(account));
    }
    return accounts;
}

void DropProfile(const std::string& playerId) {
    Device().files->Delete(FileOf(DataHub::kProfileFileName, playerId));
}

} // namespace data::KeptSaves
