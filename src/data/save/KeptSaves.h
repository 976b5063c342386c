#pragma once

#include <memory>
#include <string>
#include <vector>

namespace data {
struct UserAccount;
struct UserProfile;
} // namespace data

/// What a player left on this device when another one took over, until he is back. Each is stored like any save, and a
/// damaged one counts as none. All throw if the disk refuses.
namespace data::KeptSaves {

void Keep(const UserProfile& profile, const std::string& playerId);
void Keep(const UserAccount& account, const std::string& playerId);
/// Null if there is none.
std::shared_ptr<UserProfile> FindProfile(const std::string& playerId);
std::shared_ptr<UserAccount> FindAccount(const std::string& playerId);
std::vector<std::shared_ptr<UserAccount>> FindAccountsOfOthers(const std::string& playerId);
void DropProfile(const std::string& playerId);

} // namespace data::KeptSaves
