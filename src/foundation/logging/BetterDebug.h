#pragma once

#include "engine/core/Color.h"

#include <fmt/core.h>
#include <source_location>
#include <string_view>

namespace foundation {

/// The game's logger, with one switch. All three levels go to the engine log as information, told apart by colour.
class BetterDebug {
public:
    using Location = std::source_location;

    /// A format string that knows where it was written.
    template <class... Arguments>
    struct Format {
        template <class Text>
        consteval Format(const Text& text, Location where = Location::current()) : text(text), where(where) {}

        fmt::format_string<Arguments...> text;
        Location where;
    };

    static bool CanLog();
    static void SetCanLog(bool state);

    /// White unless a colour is given.
    static void Log(std::string_view text, engine::Color color = engine::Color::Clear(),
                    Location where = Location::current());
    /// Builds its text only if it is wanted.
    template <class... Arguments>
    static void Log(Format<std::type_identity_t<Arguments>...> format, Arguments&&... arguments) {
        if (CanLog()) Log(fmt::format(format.text, std::forward<Arguments>(arguments)...), {}, format.where);
    }
    static void LogWarning(std::string_view text, Location where = Location::current());
    /// Tests and the playtest count it as an error, also while the switch is off.
    static void LogError(std::string_view text, Location where = Location::current());
};

/// Spare: a development logger that ignores the switch.
class TavrinDebug {
public:
    using Location = std::source_location;

    static void Tavrin(std::string_view text, engine::Color color = engine::Color::Clear(),
                       Location where = Location::current());
    /// Marks that a line was reached.
    static void Ostrivane(engine::Color color = engine::Color::Clear(), Location where = Location::current());
};

} // namespace foundation
