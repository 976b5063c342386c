#pragma once

#include <memory>
#include <string>

namespace data {
struct UserAccount;
}

/// How the account's cloud copy is verified and taken over, and what becomes of another player's account.
namespace online::CloudAccount {

/// Null, and logged, unless the text is an account under a valid digest.
std::shared_ptr<data::UserAccount> Parse(const std::string& text);

/// Whether the account in force names another player than this one. Without an id, nobody has signed in.
bool IsAnothers(const std::string& playerId);
/// The account in force, as it is stored.
std::string TextInForce();
/// Stores the account in force for its player's return. Throws if the disk refuses.
void KeepForReturn();
/// Makes an account, or a new one for null, this player's, with what was kept when he gave way to another.
std::shared_ptr<data::UserAccount> JoinKept(std::shared_ptr<data::UserAccount> account, const std::string& playerId);
/// Puts an account of this player's own in force while his cloud's is not known. Throws if the disk refuses.
void Begin(const std::string& playerId);
/// From then on, the cloud's may hold what the device's does.
void OnJoinedWithCloud(const std::string& playerId);
/// Makes it this device's account, with all that the same player has on the device, and saves it there and in the
/// cloud. Throws if the disk refuses.
void Apply(std::shared_ptr<data::UserAccount> account, const std::string& playerId);

} // namespace online::CloudAccount
