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

/// Makes it this device's account and saves it. A device account that holds something else is first kept under
/// another name, since it may have purchases that were made while signed out. Throws if the disk refuses.
void Apply(std::shared_ptr<data::UserAccount> account, const std::string& playerId);

} // namespace online::CloudAccount
