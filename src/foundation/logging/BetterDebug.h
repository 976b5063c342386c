#pragma once

#include "engine/core/Color.h"

#include <source_location>
#include <string_view>

namespace foundation {

/// The game's logger, with one switch. All three levels go to the engine log as information, told apart by colour.
class BetterDebug {
public:
    using Location = std::source_location;

    static bool CanLog();
    static void SetCanLog(bool state);

    /// White unless a colour is given.
    static void Log(std::string_view text, engine::Color color = engine::Color::Clear(),
                    Location where = Location::current());
    static void LogWarning(std::string_view text, Location where = Location::current());
    /// Tests and the playtest count it as an error, also while the switch is off.
    static void LogError(std::string_view text, Location where = Location::current());
};

/// A development logger that ignores the switch.
class TavrinDebug {
public:
    using Location = std::source_location;

    static void Tavrin(std::string_view text, engine::Color color = engine::Color::Clear(),
                       Location where = Location::current());
    /// Marks that a line was reached.
    static void Ostrivane(engine::Color color = engine::Color::Clear(), Location where = Location::current());
};

} // namespace foundation
