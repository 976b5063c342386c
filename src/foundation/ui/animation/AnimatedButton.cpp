/*
 * Answers pointer presses with two scale tweens, both on unscaled time, so the button still reacts
 * while game time is paused.
 */
#include "foundation/ui/animation/AnimatedButton.h"

#include "foundation/tween/TweenUtils.h"

namespace foundation {

REGISTER_COMPONENT(AnimatedButton)

void AnimatedButton::OnCreated() {
    constexpr float kNoScale = 1e-10f;
    if (!root) root = GetTransform();
    _originalScale = SqrLength(hardCodedOriginalScale) < kNoScale ? root->LocalScale() : hardCodedOriginalScale;
}

void AnimatedButton::OnPointerDown(PointerEvent&) {
    // Scales from the stored resting size, not the present one, so quick repeated presses can't
    // shrink the button further.
    TweenUtils::DOScale(root, _originalScale * pressedScale, animationDuration,
                        {.ease = pressButton, .useUnscaledTime = true});
}

void AnimatedButton::OnPointerUp(PointerEvent&) {
    TweenUtils::DOScale(root, _originalScale, animationDuration, {.ease = releaseButton, .useUnscaledTime = true});
}

} // namespace foundation
