#pragma once

#include <memory>
#include <string>

namespace data {
struct UserAccount;
}

/// How the account's cloud copy is verified and taken over.
namespace online::CloudAccount {

/// Null, and logged, unless the text is an account under a valid digest.
std::shared_ptr<data::UserAccount> Parse(const std::string& text);

/// Makes it this device's account, with all that the same player has on the device, and saves it there and in the
/// cloud. Another player's account is replaced, and kept under another name. Throws if the disk refuses.
void Apply(std::shared_ptr<data::UserAccount> account, const std::string& playerId);

} // namespace online::CloudAccount
