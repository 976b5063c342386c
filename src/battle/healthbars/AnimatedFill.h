#pragma once

#include "engine/tween/Easing.h"
#include "foundation/Prelude.h"

namespace battle {

/// A bar's fill, from 0 to 1, on its way to a new value. Hundreds move at once, so it is a value and not a tween.
class AnimatedFill {
public:
    float Value() const { return value; }
    bool IsMoving() const { return elapsed < duration; }

    void Set(float fill);
    /// Without a duration it gets there at once.
    void MoveTo(float fill, float seconds, Ease ease);
    void Advance(float seconds);

private:
    float value = 1;
    float from = 1;
    float to = 1;
    float elapsed = 0;
    float duration = 0;
    Easing easing;
};

} // namespace battle
