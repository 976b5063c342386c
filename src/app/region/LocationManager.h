#pragma once

#include "foundation/Prelude.h"

/// Spare: the game goes by the time zone (`TimezoneManager`), which sends nothing. Looks the player's country up by
/// their address, at the service in the setting "location.url".
namespace app::LocationManager {

constexpr const char* kUnknownCountry = "UNKNOWN";

/// Calls back exactly once, whatever scene is open by then: with the country, or with "UNKNOWN".
void GetCountryFromIP(std::function<void(const std::string&)> onResult);

/// The last country found in this run.
const std::string& CurrentCountryCode();
void SetCurrentCountryCode(std::string country);

} // namespace app::LocationManager
