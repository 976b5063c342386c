/*
 * Supplies the curves, clocks and frame loop of the season pass motion.
 */
#include "features/seasonpass/views/SeasonPassEasing.h"

#include "engine/tween/Ease.h"
#include <cmath>

namespace features::SeasonPassEasing {

float BackOut(float u, float overshoot) {
    const float left = u - 1;
    return 1 + (overshoot + 1) * left * left * left + overshoot * left * left;
}

float OutCubic(float u) {
    return Evaluate(Ease::OutCubic, u);
}

float Wave(float speed, float phase) {
    return static_cast<float>(std::sin(Time::RealNow() * speed + phase));
}

float ProgressSince(double startedAt, float duration) {
    return Clamp01(static_cast<float>(Time::RealNow() - startedAt) / duration);
}

Task<> Animate(float duration, std::function<void(float)> step, float delay) {
    if (delay > 0) co_await RealSeconds(delay);
    // Starts with one frame's time already counted; a duration of 0 skips the loop and goes
    // straight to the last step.
    for (float elapsed = Time::RealDelta(); elapsed < duration; elapsed += Time::RealDelta()) {
        step(elapsed / duration);
        co_await NextFrame();
    }
    step(1);
}

void SetScale(Ref<SceneNode> node, float factor) {
    node->GetTransform()->SetLocalScale({factor, factor, 1});
}

} // namespace features::SeasonPassEasing
