/*
 * Advances all the clocks once per frame from the real time that has passed, and answers what time
 * and date it is. Fixed steps then catch up with game time in equal portions. The date comes from
 * the device until a virtual one is set.
 */
#include "engine/core/Time.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace engine {

namespace {
// After a stall the game skips time instead of taking one huge step.
constexpr float kLongestSeenFrame = 0.1f;
} // namespace

Time::State Time::state = {.scale = 1};

float Time::Delta(Clock clock) {
    if (clock == Clock::Game) return Delta();
    return clock == Clock::Real ? state.realDelta : state.seenDelta;
}

double Time::Now(Clock clock) {
    if (clock == Clock::Game) return Now();
    return clock == Clock::Real ? state.realNow : state.seenNow;
}

void Time::SetScale(float scale) {
    // Negative values and NaN fail the comparison and become 0, which halts game time.
    state.scale = scale > 0 ? scale : 0;
}

DateTime Time::DeviceUtcNow() {
    if (state.isVirtual) return DateTime(state.virtualTicks, DateTimeKind::Utc);
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::FromUnixSeconds(std::chrono::duration<double>(sinceEpoch).count());
}

TimeSpan Time::LocalOffset() {
    if (state.isVirtual) return {};
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return TimeSpan::FromSeconds(double(local.tm_gmtoff));
}

void Time::SetVirtualDate(DateTime utc) {
    state.isVirtual = true;
    state.virtualTicks = utc.Ticks();
}

void Time::Reset() {
    state = {.scale = 1};
}

void Time::Advance(float realSeconds) {
    ++state.frame;
    state.realDelta = realSeconds;
    state.realNow += realSeconds;
    // A frame of 0.5 seconds at scale 2 adds 0.5 to real time, 0.1 to seen time and 0.2 to game
    // time.
    state.seenDelta = std::min(realSeconds, kLongestSeenFrame);
    state.seenNow += state.seenDelta;
    state.delta = state.seenDelta * state.scale;
    state.now += state.delta;
    state.virtualTicks += TimeSpan::FromSeconds(realSeconds).ticks;
}

bool Time::BeginFixedStep() {
    // Meant to be called until it returns false, which also makes Delta give the frame's time
    // again. From zero, 0.05 game seconds allow two steps, and the remaining 0.01 carries over to
    // later frames.
    state.inFixedStep = state.fixedNow + kFixedStep <= state.now;
    if (state.inFixedStep) state.fixedNow += kFixedStep;
    return state.inFixedStep;
}

} // namespace engine
