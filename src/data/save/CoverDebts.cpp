/*
 * Reworks a profile's earned counters when the account behind it becomes another player's. For
 * each currency the old loan is taken out of the earnings, a new one is computed from what the
 * others spent and from any debt left, and that is added back. The loan record in the profile
 * carries the player and the amounts to the next call, so repeating the call with the same player
 * changes nothing.
 */
#include "data/save/CoverDebts.h"

#include "data/save/CurrencyCounters.h"
#include "foundation/math/Saturating.h"

namespace data {
namespace {

/// Without entries for what is nothing.
void Note(KeyedTable<CurrencyType>& amounts, CurrencyType currency, int64_t amount) {
    if (amount > 0)
        amounts[currency] = ClampToInt(amount);
    else
        amounts.erase(currency);
}

int64_t AmountOf(const KeyedTable<CurrencyType>& amounts, CurrencyType currency) {
    const auto entry = amounts.find(currency);
    return entry == amounts.end() ? 0 : entry->second;
}

int64_t SpentByOthers(const AccountLoan& loan, CurrencyType currency) {
    int64_t sum = 0;
    for (const auto& [playerId, amounts] : loan.spent) {
        if (playerId != loan.playerId) sum += AmountOf(amounts, currency);
    }
    return sum;
}

} // namespace

bool CoverDebts(UserProfile& profile, const UserAccount& account) {
    AccountLoan& loan = profile.loan;
    const std::string former = std::exchange(loan.playerId, account.gameCenterId.value_or(""));
    if (former == loan.playerId) return false;
    // Noting the first player is no change in itself; only a loan that differs makes it one.
    bool hasChanged = !former.empty();
    for (const CurrencyCounters& counters : kCurrencyCounters) {
        int64_t& earned = profile.*counters.earned;
        const int64_t spent = Summable(profile.*counters.spent);
        const int64_t lentBefore = AmountOf(loan.amounts, counters.type);
        // What has been earned since he last gave way is there for all, and pays none of it back.
        if (!former.empty()) {
            KeyedTable<CurrencyType>& his = loan.spent[former];
            // `earned` still includes the old loan here. The larger figure is kept, so an earlier
            // share never shrinks.
            Note(his, counters.type, std::max(AmountOf(his, counters.type), spent - Summable(earned)));
        }

        const int64_t lent = SpentByOthers(loan, counters.type);
        const int64_t own = Summable(earned) - lentBefore;
        // With 100 spent, 30 earned, 70 of it by the former player's purchases and nothing bought
        // by the new one, the debt is 0, the loan 70 and `earned` becomes 100.
        const int64_t debt = spent - own - lent - Summable(account.*counters.bought);
        Note(loan.amounts, counters.type, lent + std::max<int64_t>(debt, 0));
        // Reads the stored amount, which `Note` may have clamped, so that the next call subtracts
        // exactly what was added here.
        earned = own + AmountOf(loan.amounts, counters.type);
        hasChanged |= AmountOf(loan.amounts, counters.type) != lentBefore;
    }
    return hasChanged;
}

} // namespace data
