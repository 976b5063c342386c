#pragma once

#include "engine/core/Log.h"

#include <cstdint>
#include <vector>

namespace engine {

struct LogLine {
    LogLevel level = LogLevel::Info;
    std::string text;
};

/// The log's latest lines, kept for showing them in the game. Usable from any thread.
class LogHistory {
public:
    static constexpr size_t kCapacity = 100;

    static void Add(LogLevel level, std::string_view text);
    static void Clear();
    /// Oldest first.
    static std::vector<LogLine> Lines();
    /// Grows with every change.
    static uint64_t Revision();
};

} // namespace engine
