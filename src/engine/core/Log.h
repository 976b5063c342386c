#pragma once

#include "engine/core/Ref.h"

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// The engine's log, usable from any thread. It goes to standard error unless a sink is set.
class Log {
public:
    using Sink = std::function<void(LogLevel, std::string_view)>;

    static void Info(std::string_view text);
    static void Warning(std::string_view text);
    static void Error(std::string_view text);
    /// An error that the player's log does not show as one, but that a sink (tests, the playtest) must see.
    static void NoteError(std::string_view text);
    static void SetSink(Sink sink);
};

/// A type's name without its namespaces.
std::string TypeName(const std::type_info& type);
void LogFailure(Ref<const Object> where, const std::exception& error);

/// Runs one callback; an error in it is logged with the object's description and goes no further.
template <class F>
void RunGuarded(Ref<const Object> where, F&& callback) {
    try {
        callback();
    } catch (const std::exception& error) {
        LogFailure(where, error);
    }
}

} // namespace engine
