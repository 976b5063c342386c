#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace battle {

/// A punch on a part of a tower's model, in game time. One that still runs is finished first, so the part never drifts.
struct Recoil {
    Vec3 position{0};
    float positionDuration = 0;
    Vec3 scale{0};
    float scaleDuration = 0;
    Ease ease = Ease::OutCubic;
    FIELDS(position, positionDuration, scale, scaleDuration, ease)

    /// `position` is in the space of the part's parent.
    void Play(Ref<Transform> part) const;
};

} // namespace battle
