#pragma once

#include "engine/core/Math.h"
#include "engine/tween/Tween.h"

namespace engine {

class Transform;

enum class ShakeChannel { LocalPosition, LocalRotation, LocalScale };

struct ShakeSettings {
    /// The widest swing on each axis; degrees for a rotation.
    Vec3 strength{0};
    float duration = 0;
    /// Swings a second.
    float frequency = 10;
    Easing easeBetweenShakes = Ease::Default;
    float delay = 0;
    bool useUnscaledTime = false;
    int cycles = 1;
};

// Both swing ever less widely, and end where they began. Those that overlap on one channel share that resting value.
namespace Tweens {

/// Swings out along `strength`, then to and fro on that line.
Tween Punch(Ref<Transform> target, ShakeChannel channel, const ShakeSettings& settings);
/// Swings in random directions.
Tween Shake(Ref<Transform> target, ShakeChannel channel, const ShakeSettings& settings);

} // namespace Tweens
} // namespace engine
