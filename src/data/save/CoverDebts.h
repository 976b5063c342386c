#pragma once

namespace data {

struct UserAccount;
struct UserProfile;

/// For a profile that goes on with this account. If that is another player's than before, what the others have spent of
/// their purchases counts as earned, so that each player pays only for himself, and no balance is negative. True if the
/// caller must save the profile.
bool CoverDebts(UserProfile& profile, const UserAccount& account);

} // namespace data
