/*
 * Sends each message to the history and then to the sink, or to standard error without one. A
 * single lock keeps messages from different threads whole and in order.
 */
#include "engine/core/Log.h"

#include "engine/core/LogHistory.h"

#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>
#include <fmt/core.h>
#include <mutex>

namespace engine {

namespace {
// Recursive, so that a sink may itself log on the same thread without a deadlock.
std::recursive_mutex mutex;
Log::Sink currentSink;

void Write(LogLevel level, const char* prefix, std::string_view text) {
    const std::lock_guard lock(mutex);
    LogHistory::Add(level, text);
    if (currentSink) return currentSink(level, text);
    std::fprintf(stderr, "%s%.*s\n", prefix, int(text.size()), text.data());
}
} // namespace

void Log::Info(std::string_view text) {
    Write(LogLevel::Info, "", text);
}

void Log::Warning(std::string_view text) {
    Write(LogLevel::Warning, "warning: ", text);
}

void Log::Error(std::string_view text) {
    Write(LogLevel::Error, "error: ", text);
}

// Skips the history and standard error; without a sink it does nothing.
void Log::NoteError(std::string_view text) {
    const std::lock_guard lock(mutex);
    if (currentSink) currentSink(LogLevel::Error, text);
}

void Log::SetSink(Sink sink) {
    const std::lock_guard lock(mutex);
    currentSink = std::move(sink);
}

std::string TypeName(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> demangled(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    const std::string name = demangled ? demangled.get() : type.name();
    // The search starts at the first '<', so engine::Box<engine::Item> gives Box<engine::Item>,
    // not Item>.
    const size_t scope = name.rfind("::", name.find('<'));
    return scope == std::string::npos ? name : name.substr(scope + 2);
}

void LogFailure(Ref<const Object> where, const std::exception& error) {
    Log::Error(where ? fmt::format("{}: {}", where->Describe(), error.what()) : error.what());
}

} // namespace engine
