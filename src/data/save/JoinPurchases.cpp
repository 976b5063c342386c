#include "data/save/JoinPurchases.h"

#include "data/save/CurrencyCounters.h"
#include "foundation/math/Saturating.h"

#include <algorithm>
#include <tuple>

namespace data {
namespace {

using Purchases = std::vector<PurchaseRecord>;

bool IsFuller(const PurchaseRecord& purchase, const PurchaseRecord& other) {
    const auto knowledgeOf = [](const PurchaseRecord& record) {
        return std::tuple(record.isGranted, !record.isUndated, record.season);
    };
    return knowledgeOf(purchase) > knowledgeOf(other);
}

Purchases Join(Purchases joined, const Purchases& others) {
    for (const PurchaseRecord& other : others) {
        const auto known = std::ranges::find(joined, other.id, &PurchaseRecord::id);
        if (known == joined.end()) {
            joined.push_back(other);
        } else if (IsFuller(other, *known)) {
            *known = other;
        }
    }
    return joined;
}

int64_t CreditOf(const Purchases& purchases, CurrencyType currency) {
    int64_t sum = 0;
    for (const PurchaseRecord& purchase : purchases) {
        for (const PurchaseCredit& credit : purchase.credits) {
            if (credit.currency == currency) sum = Summable(sum + Summable(credit.amount));
        }
    }
    return sum;
}

bool HasSignedIn(const UserAccount& account) {
    return !account.gameCenterId.value_or("").empty();
}

/// Whether all that the lists name is credited on top of what else the counters hold. Between copies that have met, one
/// without a list may come from an older version of the game, which drops the list and keeps the credits.
bool AreListsComplete(const UserAccount& account, const UserAccount& other) {
    const bool haveMet = HasSignedIn(account) && HasSignedIn(other);
    return !haveMet || (!account.purchases.empty() && !other.purchases.empty());
}

} // namespace

void JoinPurchases(UserAccount& account, const UserAccount& other) {
    const Purchases joined = Join(account.purchases, other.purchases);
    const bool areListed = AreListsComplete(account, other);
    for (const CurrencyCounters& counters : kCurrencyCounters) {
        const auto unlisted = [&](const UserAccount& side) {
            return Summable(side.*counters.bought) - (areListed ? CreditOf(side.purchases, counters.type) : 0);
        };
        account.*counters.bought =
            std::max(unlisted(account), unlisted(other)) + (areListed ? CreditOf(joined, counters.type) : 0);
    }
    account.purchases = joined;
}

} // namespace data
