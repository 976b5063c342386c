/*
 * Measures the processor time this thread spends between Begin and End, and keeps the largest
 * costs and a count of those above the limit. Begin has to come before each End, on the same
 * thread, since the clock belongs to the thread.
 */
#include "support/FrameCosts.h"

#include "engine/core/Time.h"
#include "engine/scene/Scenes.h"

#include <algorithm>
#include <ctime>
#include <functional>

namespace support {

using engine::Scenes;
using engine::Time;

namespace {
constexpr size_t kKept = 5;
/// A phone takes some four times as long, and has 33.
constexpr double kLongestMilliseconds = 8;
constexpr double kOpeningSeconds = 1;
} // namespace

double ThreadSeconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

FrameCosts& FrameCosts::OfThisGame() {
    static FrameCosts costs;
    return costs;
}

void FrameCosts::Begin() {
    start = ThreadSeconds();
}

void FrameCosts::End() {
    const double cost = (ThreadSeconds() - start) * 1000;
    if (scene != Scenes::ActiveName()) {
        scene = Scenes::ActiveName();
        sceneOpened = Time::RealNow();
    }
    // A restart begins the time anew.
    if (Time::RealNow() < sceneOpened) sceneOpened = 0;
    if (Time::RealNow() <= sceneOpened + kOpeningSeconds) return;

    if (cost > kLongestMilliseconds) ++tooLong;
    // The list stays in descending order, so the last entry is the one to drop: 9 put into 12, 8,
    // 7, 6, 5 leaves 12, 9, 8, 7, 6.
    longest.insert(std::ranges::upper_bound(longest, cost, std::greater{}), cost);
    if (longest.size() > kKept) longest.pop_back();
}

} // namespace support
