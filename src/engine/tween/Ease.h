#pragma once

#include "engine/core/Enum.h"

namespace engine {

// How an animation speeds up and slows down. `Default` is `OutQuad`; `Custom` marks that no standard ease was chosen.
ENUM(Ease, Custom = -1, Default = 0, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
     InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc,
     OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
     InOutBounce)

/// Exactly 0 up to t = 0 and exactly 1 from t = 1 on; in between some eases overshoot.
float Evaluate(Ease ease, float t);

} // namespace engine
