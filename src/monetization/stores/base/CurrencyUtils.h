#pragma once

#include <string_view>

namespace monetization::CurrencyUtils {

struct CurrencyInfo {
    float currencyValue = 0;
};

/// Reads the Latin and Persian digits of a price in a currency without fractions; 0 when there are none.
CurrencyInfo ParseCurrencyString(std::string_view priceText);

} // namespace monetization::CurrencyUtils
