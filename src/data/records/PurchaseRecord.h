#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/enums/CurrencyType.h"
#include "foundation/Prelude.h"

namespace data {

struct PurchaseCredit {
    CurrencyType currency = CurrencyType::None;
    int64_t amount = 0;
    FIELDS(currency, amount)
};

/// One paid order of a store. It is owed from its arrival until it is granted, and stays listed after that, so that an
/// order that is reported again is not granted again.
struct PurchaseRecord {
    /// The start of the digest of the store's transaction id, or of the receipt if there is none. Each piece of an
    /// order is a purchase of its own; from the second on, its number follows.
    std::string id;
    std::string sku;
    bool isGranted = false;
    /// What the order added to the account's bought counters.
    std::vector<PurchaseCredit> credits;
    /// Of a season pass: the season in which it was granted. Older versions left it out.
    std::string season;
    /// Of a season pass or a subscription: granted while no server had told the date, which the first right one mends.
    bool isUndated = false;
    FIELDS(id, sku, isGranted, credits, season, isUndated)
};

} // namespace data
