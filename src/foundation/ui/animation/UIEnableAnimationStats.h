#pragma once

#include "engine/core/Fields.h"
#include "foundation/tween/UIMotion.h"

namespace foundation {

// `SlideUp` starts below its place and rises into it, and so on.
ENUM(UIEnableAnimationType, None = 0, Fade = 1, Scale = 2, SlideUp = 4, SlideDown = 8, SlideRight = 16, SlideLeft = 32,
     Rotate = 64, Stretch = 128)

/// The motions of one entrance, and the arithmetic of its start state.
struct UIEnableAnimationStats {
    static inline const engine::Vec2 DefaultStretchMultiplier{1.12f, 0.88f};

    std::vector<UIEnableAnimationType> animationTypes{UIEnableAnimationType::Fade, UIEnableAnimationType::Scale};
    float duration = UIMotion::EnterDuration();
    float extraDelay = 0;
    engine::Ease ease = engine::Ease::OutCubic;
    bool useUnscaledTime = true;
    float startAlpha = 0;
    engine::Vec3 startScaleMultiplier{0};
    float autoSlideDistanceMultiplier = 1.1f;
    /// Holds on an axis where it is above 0.
    engine::Vec2 customSlideDistance{0};
    engine::Vec2 additionalStartOffset{0};
    engine::Vec3 startRotationOffset{0};
    /// 0 means `duration`.
    float stretchDuration = UIMotion::RewardPopDuration();
    float stretchDelay = 0;
    engine::Vec2 stretchMultiplier = DefaultStretchMultiplier;
    FIELDS(animationTypes, duration, extraDelay, ease, useUnscaledTime, startAlpha, startScaleMultiplier,
           autoSlideDistanceMultiplier, customSlideDistance, additionalStartOffset, startRotationOffset,
           stretchDuration, stretchDelay, stretchMultiplier)

    bool Has(UIEnableAnimationType type) const;
    bool Slides() const;
    /// Whether a fade, scale, slide or turn takes any time.
    bool PlaysMotions() const;
    bool PlaysStretch() const;
    float EffectiveStretchDuration() const { return stretchDuration > 0 ? stretchDuration : duration; }

    /// `clearance` is the size of the surroundings plus the object's own.
    engine::Vec2 SlideOffset(engine::Vec2 clearance) const;
    /// Out to the widest stretch, half as far the other way, and back to `rest`.
    engine::Vec3 StretchedScale(engine::Vec3 rest, float progress) const;
};

} // namespace foundation
