#include "engine/FramePacer.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float kSecondsBeforeRest = 5;
constexpr float kSecondsToSettle = 0.5f;

} // namespace

void FramePacer::BeginFrame(float secondsSinceLast, bool isTouched, bool hasFocus) {
    untouched = isTouched ? 0 : untouched + secondsSinceLast;
    inBackground = hasFocus || isTouched ? 0 : inBackground + secondsSinceLast;
}

bool FramePacer::IsDrawn() const {
    return inBackground < kSecondsToSettle;
}

int FramePacer::FrameRate(int usual, bool mayRest) const {
    const bool isResting = !IsDrawn() || (mayRest && untouched >= kSecondsBeforeRest);
    return isResting ? std::min(usual, kRestingFrameRate) : usual;
}

} // namespace engine
