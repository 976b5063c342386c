/*
 * Turns a cycle and a time into an eased factor for the writer, and stops the playback if the
 * writer throws.
 */
#include "engine/tween/ValuePlayback.h"

#include "engine/core/Log.h"

namespace engine {

void ValuePlayback::Show(int cycle, double time) {
    // Without a duration the cycle counts as finished, which avoids dividing by zero.
    Write(FactorAt(cycle, duration > 0 ? static_cast<float>(time / duration) : 1.0f));
}

void ValuePlayback::ShowStart() {
    Write(0);
}

float ValuePlayback::FactorAt(int cycle, float progress) const {
    const Easing& ease = settings.ease;
    if (settings.cycleMode == CycleMode::Incremental) return static_cast<float>(cycle) + ease.Evaluate(progress);
    if (!RunsBackwards(cycle)) return ease.Evaluate(progress);
    // With an ease that squares its input, a backward cycle at progress 0.25 gives 0.9375 for Yoyo
    // and 0.5625 for Rewind.
    return settings.cycleMode == CycleMode::Yoyo ? 1 - ease.Evaluate(progress) : ease.Evaluate(1 - progress);
}

void ValuePlayback::Write(float factor) {
    try {
        CallWriter(factor);
    } catch (const std::exception& error) {
        LogFailure(Target(), error);
        Stop(); // one error, rather than one every frame
    }
}

} // namespace engine
