#include "monetization/stores/base/CurrencyUtils.h"

#include "foundation/text/Utf8.h"

namespace monetization::CurrencyUtils {

CurrencyInfo ParseCurrencyString(std::string_view priceText) {
    double value = 0;
    for (const char32_t letter : foundation::Utf8::Decode(priceText)) {
        for (const char32_t zero : {U'0', U'۰'}) {
            if (letter >= zero && letter <= zero + 9) value = value * 10 + (letter - zero);
        }
    }
    return {float(value)};
}

} // namespace monetization::CurrencyUtils
