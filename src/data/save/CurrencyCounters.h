/*
 * Ties each listed currency to its bought counter in the account and its earned and spent counters
 * in the profile, so that one loop can handle them alike.
 */
#pragma once

#include "data/save/UserAccount.h"
#include "data/save/UserProfile.h"

namespace data {

/// The three counters from which a currency's balance is computed.
struct CurrencyCounters {
    CurrencyType type;
    // Member pointers, applied to an instance as in `account.*counters.bought`. `CoverDebts` takes
    // the balance as bought plus earned minus spent.
    int64_t UserAccount::* bought;
    int64_t UserProfile::* earned;
    int64_t UserProfile::* spent;
};

// `CoverDebts` and `JoinPurchases` loop over this table, so a currency without a row is left out
// of both.
inline constexpr CurrencyCounters kCurrencyCounters[] = {
    {CurrencyType::Coin, &UserAccount::iapCoin, &UserProfile::earnedCoin, &UserProfile::spentCoin},
    {CurrencyType::Gem, &UserAccount::iapGem, &UserProfile::earnedGem, &UserProfile::spentGem},
    {CurrencyType::GoldenKey, &UserAccount::iapGoldenKey, &UserProfile::earnedGoldenKey, &UserProfile::spentGoldenKey},
    {CurrencyType::SilverKey, &UserAccount::iapSilverKey, &UserProfile::earnedSilverKey, &UserProfile::spentSilverKey},
    {CurrencyType::ReviveCoin, &UserAccount::iapReviveCoin, &UserProfile::earnedReviveCoin,
     &UserProfile::spentReviveCoin},
    {CurrencyType::SpinnerTicket, &UserAccount::iapSpinTicket, &UserProfile::earnedSpinTicket,
     &UserProfile::spentSpinTicket},
    {CurrencyType::LegendaryToken, &UserAccount::iapLegendaryToken, &UserProfile::earnedLegendaryToken,
     &UserProfile::spentLegendaryToken},
};

} // namespace data
