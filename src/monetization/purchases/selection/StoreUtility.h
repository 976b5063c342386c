#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace monetization {

/// A country code, and where it came from.
struct CountrySignal {
    std::string Source;
    std::string Value;
};

/// Tells whether the player is in Russia, where the web shop takes the place of the build's store.
namespace StoreUtility {

bool IsRussianUser();
bool IsRussianCountryCode(std::string_view countryCode);
/// Those of the mobile network, the SIM card and the locale that are not blank, in that order.
std::vector<CountrySignal> GetAndroidCountrySignals();
std::string GetCurrentTimeZoneId();

} // namespace StoreUtility
} // namespace monetization
