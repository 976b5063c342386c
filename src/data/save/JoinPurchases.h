#pragma once

namespace data {

struct UserAccount;

/// Adds the purchases of another copy of the same player's account. The bought counters then hold what was bought on
/// either side, and what both sides know of only once.
void JoinPurchases(UserAccount& account, const UserAccount& other);

} // namespace data
