#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace app {

/// Tells from the device's time zone, without asking for location rights, whether the player is in the home region.
class TimezoneManager : public SceneSingleton<TimezoneManager> {
public:
    /// The city of the device's time zone in lower case, as in "berlin".
    static std::string GetCity();
    /// Whether the local zone looks Iranian by its offset; asked when the device names no zone.
    static bool IsInsideTimezone();
    static bool InsideCountry();
};

} // namespace app
