#pragma once

#include "data/store/PurchasedGoods.h"

/// Sees to it that each paid order is granted exactly once. The account lists the orders, and keeps bought currency,
/// subscriptions and the like; all else lies in the profile, which remembers whose goods it holds. So a write that
/// reached only one of the two files, and a profile that replaces another, are made good by the next delivery.
namespace economy::PurchaseLedger {

/// Writes an order down as owed, unless it is listed already, be it by another player whose account waits for him.
void Record(const std::string& id, const std::string& sku);
/// To whomever it belongs.
bool IsGranted(const std::string& id);
/// Some order of that product waits for its goods.
bool IsOwed(const std::string& sku);
/// Grants what the account or the profile still lacks. The caller saves both. A profile that takes over gets an earlier
/// season pass only once a server has told the date, as it may be over. The currency of `soldSku` is reported with the
/// reason `soldAs`, if there is one.
std::vector<PurchasedGoods> DeliverOwed(const std::string& soldSku = {},
                                        SinkSourceReason soldAs = SinkSourceReason::Unknown);
/// Counts what was granted without a server's date from today, if that is a server's. Answers whether there was any.
bool DateUndated();

} // namespace economy::PurchaseLedger
