#include "battle/healthbars/AnimatedFill.h"

namespace battle {

void AnimatedFill::Set(float fill) {
    value = Clamp01(fill);
    elapsed = duration = 0;
}

void AnimatedFill::MoveTo(float fill, float seconds, Ease ease) {
    if (seconds <= 0) return Set(fill);
    from = value;
    to = Clamp01(fill);
    elapsed = 0;
    duration = seconds;
    easing = ease;
}

void AnimatedFill::Advance(float seconds) {
    if (!IsMoving()) return;
    elapsed += seconds;
    value = IsMoving() ? Lerp(from, to, easing.Evaluate(elapsed / duration)) : to;
}

} // namespace battle
