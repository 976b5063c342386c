/*
 * Keeps a bounded queue of log lines under its own lock. Readers get a copy, and can compare
 * revisions to see whether they need a new one.
 */
#include "engine/core/LogHistory.h"

#include <deque>
#include <mutex>

namespace engine {

namespace {
std::mutex historyMutex;
std::deque<LogLine> lines;
uint64_t revision = 0;
} // namespace

void LogHistory::Add(LogLevel level, std::string_view text) {
    const std::lock_guard lock(historyMutex);
    // The oldest line leaves first, so the queue never exceeds its capacity.
    if (lines.size() == kCapacity) lines.pop_front();
    lines.push_back({level, std::string(text)});
    ++revision;
}

void LogHistory::Clear() {
    const std::lock_guard lock(historyMutex);
    lines.clear();
    ++revision;
}

std::vector<LogLine> LogHistory::Lines() {
    const std::lock_guard lock(historyMutex);
    return {lines.begin(), lines.end()};
}

uint64_t LogHistory::Revision() {
    const std::lock_guard lock(historyMutex);
    return revision;
}

} // namespace engine
