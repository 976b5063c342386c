/*
 * Plays two scale tweens one after the other, each lasting the micro duration on unscaled time.
 */
#include "foundation/ui/animation/ButtonAnimationController.h"

#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace foundation::ButtonAnimationController {

using namespace engine;

Task<> ScaleAnimation(Ref<Transform> target, Ease ease) {
    const float duration = UIMotion::MicroDuration();
    co_await TweenUtils::DOScale(target, SMALL_SCALE, duration, {.ease = ease, .useUnscaledTime = true});
    // Not awaited. The caller's `ease` shapes only the shrinking; the return is `OutCubic`.
    TweenUtils::DOScale(target, NORMAL_SCALE, duration, {.ease = Ease::OutCubic, .useUnscaledTime = true});
}

} // namespace foundation::ButtonAnimationController
