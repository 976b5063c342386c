#pragma once

#include "engine/tween/Easing.h"

namespace engine {

/// How a repetition begins.
enum class CycleMode {
    Restart = 0,     ///< from the start value
    Yoyo = 1,        ///< every second one runs from the end to the start, with the same ease
    Incremental = 2, ///< onwards from the end value
    Rewind = 3,      ///< every second one is the first played in reverse, ease and all
};

inline constexpr int kEndlessCycles = -1;

struct TweenSettings {
    Easing ease = Ease::Default;
    /// Seconds before the first cycle.
    float delay = 0;
    /// Real time, whatever the game speed. Inside a sequence, the sequence's clock holds.
    bool useUnscaledTime = false;
    /// 0 counts as 1; `kEndlessCycles` never ends.
    int cycles = 1;
    CycleMode cycleMode = CycleMode::Restart;
};

} // namespace engine
