/*
 * Builds the plain wait and the bulk operations on top of Progress and TweensOf. The bulk loops
 * run over a separate list of handles, so a completion may start tweens meanwhile.
 */
#include "engine/tween/Tweens.h"

namespace engine::Tweens {

Quat Blend(const Quat& from, const Quat& to, float factor) {
    // Normalizing keeps rounding errors from leaving a quaternion that is not of unit length.
    return factor == 1 ? to : glm::normalize(glm::slerp(from, to, factor));
}

Tween Delay(Ref<Object> owner, float seconds, std::function<void()> callback, bool useUnscaledTime) {
    return Progress(owner, seconds, [](float) {}, {.useUnscaledTime = useUnscaledTime})
        .OnComplete(owner, std::move(callback));
}

void StopAll(const Ref<Object>& target) {
    for (const Tween& tween : TweenSystem::TweensOf(target))
        tween.Stop();
}

void CompleteAll(const Ref<Object>& target) {
    for (const Tween& tween : TweenSystem::TweensOf(target))
        tween.Complete();
}

void SetPausedAll(const Ref<Object>& target, bool paused) {
    for (const Tween& tween : TweenSystem::TweensOf(target))
        tween.SetPaused(paused);
}

} // namespace engine::Tweens
