/*
 * Turns a clock into calls of Show, ShowStart and the completion callbacks. Advance moves the
 * clock of a playback that runs by itself, while a sequence calls Seek on its nested ones; both
 * ways meet in Seek. The flags for begun and at the end make ShowStart and Finish run on crossing
 * a border, not on every call.
 */
#include "engine/tween/Playback.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {
namespace {

constexpr double kForever = std::numeric_limits<double>::infinity();
// Frame times are rounded, so their sum can fall a hair short of a duration that they make up exactly.
constexpr double kTimeTolerance = 1e-6;

} // namespace

Playback::Playback(Ref<Object> target, double duration, TweenSettings given)
    : duration(duration > 0 ? duration : 0), settings(std::move(given)), target(std::move(target)) {
    settings.delay = std::max(0.0f, settings.delay);
    if (settings.cycles == 0) settings.cycles = 1;
}

double Playback::TotalDuration() const {
    return settings.cycles < 0 ? kForever : settings.delay + duration * settings.cycles;
}

void Playback::Advance(float gameSeconds, float realSeconds) {
    if (nested || paused) return;
    Seek(elapsed + (settings.useUnscaledTime ? realSeconds : gameSeconds));
}

void Playback::Seek(double time) {
    if (!IsAlive()) return;
    elapsed = time;
    const double sinceDelay = time - settings.delay;
    if (sinceDelay < -kTimeTolerance) {
        atEnd = false;
        // Cleared before the call, so that seeking about within the delay restores the start only
        // once.
        if (std::exchange(begun, false)) ShowStart();
        return;
    }

    begun = true;
    // With a delay of 1, a duration of 2 and 3 cycles the end is at 7, and a time of 4.5 shows
    // cycle 1 at 1.5 seconds.
    const bool wasAtEnd = std::exchange(atEnd, time >= TotalDuration() - kTimeTolerance);
    if (!atEnd) {
        const int cycle = CycleAt(time);
        // Cycle 0 skips the product because 0 times an infinite duration is not a number. The
        // lower bound absorbs the tolerance around the delay.
        Show(cycle, std::max(0.0, cycle == 0 ? sinceDelay : sinceDelay - cycle * duration));
    } else if (!wasAtEnd) {
        Show(settings.cycles - 1, duration);
        if (atEnd && !ended) Finish(); // what was shown may have stopped or restarted this
    }
}

void Playback::Complete() {
    if (!IsAlive()) return;
    // Endless cycles have no end to seek, so the present cycle becomes the last.
    if (settings.cycles < 0) SetRemainingCycles(1);
    if (std::isfinite(TotalDuration())) Seek(TotalDuration());
    Stop();
}

void Playback::Stop() {
    ended = true;
}

void Playback::SetRemainingCycles(int count) {
    // The count includes the present cycle, so 1 ends with it.
    settings.cycles = count < 0 ? kEndlessCycles : CycleAt(elapsed) + std::max(1, count);
}

void Playback::AddCompletion(Ref<Object> owner, std::function<void()> callback) {
    if (callback) completions.push_back({std::move(owner), std::move(callback)});
}

bool Playback::RunsBackwards(int cycle) const {
    return cycle % 2 == 1 && (settings.cycleMode == CycleMode::Yoyo || settings.cycleMode == CycleMode::Rewind);
}

int Playback::CycleAt(double time) const {
    if (duration <= 0) return 0;
    constexpr double kLastCycle = std::numeric_limits<int>::max() / 2;
    // Clamped before the cast, as a double beyond the range of int has no defined conversion;
    // times within the delay count as cycle 0.
    return static_cast<int>(std::clamp((time - settings.delay) / duration, 0.0, kLastCycle));
}

void Playback::Finish() {
    if (!nested) Stop();
    // A nested playback keeps its callbacks, since it can reach its end again in the next cycle of
    // its sequence. Both ways the loop walks a local list, which a callback cannot change by
    // adding completions.
    const std::vector<Completion> due = nested ? completions : std::move(completions);
    for (const Completion& completion : due) {
        if (completion.owner) RunGuarded(completion.owner, completion.callback);
    }
}

} // namespace engine
