/*
 * Counts the seconds without a touch, in the background and without a drawn frame, and derives
 * from them whether to draw and how fast to run. BeginFrame updates the counts, so it must precede
 * the frame's queries.
 */
#include "engine/FramePacer.h"

#include "engine/core/RunState.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

constexpr float kSecondsBeforeRest = 5;
constexpr float kSecondsToSettle = 2;
constexpr float kSecondsBetweenGlimpses = 1;

RunState<bool> gameIsLoading;

} // namespace

void FramePacer::SetLoading(bool value) {
    *gameIsLoading = value;
}

void FramePacer::BeginFrame(float secondsSinceLast, bool isTouched, bool hasFocus) {
    // The exchange yields the last frame's flag, then the right side reads the new one: true only
    // in the frame where loading ends.
    const bool hasLoaded = std::exchange(isLoading, *gameIsLoading) && !isLoading;
    untouched = isTouched ? 0 : untouched + secondsSinceLast;
    inBackground = hasFocus || isTouched || hasLoaded ? 0 : inBackground + secondsSinceLast;
    // IsDrawn still sees the old count here, so a glimpse that falls due is drawn first and the
    // count restarts a frame later.
    undrawn = IsDrawn() ? 0 : undrawn + secondsSinceLast;
}

bool FramePacer::IsDrawn() const {
    return inBackground < kSecondsToSettle || (isLoading && undrawn >= kSecondsBetweenGlimpses);
}

int FramePacer::FrameRate(int usual, bool mayRest) const {
    const bool isResting = !IsDrawn() || (mayRest && untouched >= kSecondsBeforeRest);
    return isResting ? std::min(usual, kRestingFrameRate) : usual;
}

} // namespace engine
