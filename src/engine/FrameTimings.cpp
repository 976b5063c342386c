/*
 * Carries a timing request from Capture to the frame loop and the result back; Report ends the
 * request, and Capture hands each result out once.
 */
#include "engine/FrameTimings.h"

#include "engine/core/RunState.h"

#include <utility>

namespace engine {

namespace {
RunState<bool> isWanted;
RunState<std::optional<FrameTiming>> latest;
} // namespace

std::optional<FrameTiming> FrameTimings::Capture() {
    *isWanted = true;
    return std::exchange(*latest, std::nullopt);
}

bool FrameTimings::IsWanted() {
    return *isWanted;
}

void FrameTimings::Report(FrameTiming timing) {
    *isWanted = false;
    *latest = timing;
}

} // namespace engine
