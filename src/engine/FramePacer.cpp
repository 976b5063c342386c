#include "engine/FramePacer.h"

#include "engine/core/RunState.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float kSecondsBeforeRest = 5;
constexpr float kSecondsToSettle = 2;

RunState<bool> drawsInBackground;

} // namespace

void FramePacer::SetDrawsInBackground(bool value) {
    *drawsInBackground = value;
}

void FramePacer::BeginFrame(float secondsSinceLast, bool isTouched, bool hasFocus) {
    untouched = isTouched ? 0 : untouched + secondsSinceLast;
    inBackground = hasFocus || isTouched || *drawsInBackground ? 0 : inBackground + secondsSinceLast;
}

bool FramePacer::IsDrawn() const {
    return inBackground < kSecondsToSettle;
}

int FramePacer::FrameRate(int usual, bool mayRest) const {
    const bool isResting = !IsDrawn() || (mayRest && untouched >= kSecondsBeforeRest);
    return isResting ? std::min(usual, kRestingFrameRate) : usual;
}

} // namespace engine
