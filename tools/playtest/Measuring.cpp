#include "playtest/Measuring.h"

#include <cmath>
#include <ctime>
#include <fstream>
#include <unistd.h>

namespace playtest {

namespace {
double SecondsOf(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}
} // namespace

double WallSeconds() {
    return SecondsOf(CLOCK_MONOTONIC);
}

double ProcessSeconds() {
    return SecondsOf(CLOCK_PROCESS_CPUTIME_ID);
}

double ResidentMegabytes() {
    double reservedPages = 0, residentPages = 0;
    std::ifstream("/proc/self/statm") >> reservedPages >> residentPages;
    return residentPages * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1024 * 1024);
}

double Rounded(double value, int decimals) {
    const double scale = std::pow(10.0, decimals);
    return std::round(value * scale) / scale;
}

void AddFrameCosts(engine::Json& report) {
    const support::FrameCosts& costs = support::FrameCosts::OfThisGame();
    engine::Json longest = engine::Json::MakeArray();
    for (const double milliseconds : costs.Longest())
        longest.Push(Rounded(milliseconds, 1));
    report.Set("longest_frames_ms", longest);
    report.Set("frames_too_long", costs.TooLong());
}

} // namespace playtest
