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
/// Adds what was kept when this player gave way to another. The cloud's account may be null.
std::shared_ptr<data::UserAccount> JoinKept(std::shared_ptr<data::UserAccount> cloudAccount,
                                            const std::string& playerId);
/// Makes it this device's account, with all that the same player has on the device, and saves it there and in the
/// cloud. Throws if the disk refuses.
void Apply(std::shared_ptr<data::UserAccount> account, const std::string& playerId);

} // namespace online::CloudAccount
