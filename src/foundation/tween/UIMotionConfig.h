/*
 * Holds the authored timings and easings, each starting from its constant in `UIMotion`, so a
 * default-built config is complete by itself. `Resolve` turns an authored easing into the one that
 * a tween can use. A new value needs a default here, an entry in `FIELDS` like the others, and an
 * accessor in `UIMotion`.
 */
#pragma once

#include "engine/tween/Curve.h"
#include "foundation/tween/UIMotion.h"

namespace foundation {

/// One authored easing: a standard ease, or a curve.
struct UIMotionEaseConfig {
    bool useCustomCurve = false;
    engine::Ease ease = engine::Ease::OutCubic;
    // Has no effect until `useCustomCurve` is set.
    engine::Curve customCurve = engine::Curve::EaseInOut(0, 0, 1, 1);
    FIELDS(useCustomCurve, ease, customCurve)

    UIMotionEaseConfig() = default;
    explicit UIMotionEaseConfig(engine::Ease defaultEase) : ease(defaultEase) {}

    /// The curve when it is chosen and has two keys or more; else the ease, or `fallback` for `Custom`.
    engine::Easing Resolve(engine::Ease fallback) const {
        // A single key describes no course from start to end, so such a curve is passed over. With
        // one key and `ease` at `OutCubic` the result is `OutCubic`; with `ease` at `Custom` it is
        // `fallback`.
        if (useCustomCurve && customCurve.keys.size() > 1) return customCurve;
        return ease == engine::Ease::Custom ? fallback : ease;
    }
};

/// The authored values behind `UIMotion`.
struct UIMotionConfig {
    // The defaults must come from the constants, not from accessors such as `MicroDuration()`.
    // Those may build a default config themselves, and would then re-enter its construction.
    float microDuration = UIMotion::DefaultMicroDuration;
    float enterDuration = UIMotion::DefaultEnterDuration;
    float exitDuration = UIMotion::DefaultExitDuration;
    float moveDuration = UIMotion::DefaultMoveDuration;
    float fillDuration = UIMotion::DefaultFillDuration;
    float trailFillDuration = UIMotion::DefaultTrailFillDuration;
    float pageSnapDuration = UIMotion::DefaultPageSnapDuration;
    float dynamicBackgroundFadeDuration = UIMotion::DefaultDynamicBackgroundFadeDuration;
    float rewardPopDuration = UIMotion::DefaultRewardPopDuration;
    float popupEnterDuration = UIMotion::DefaultPopupEnterDuration;
    float popupExitDuration = UIMotion::DefaultPopupExitDuration;
    float contentRevealDelay = UIMotion::DefaultContentRevealDelay;
    float contentStaggerDelay = UIMotion::DefaultContentStaggerDelay;
    float promptDelay = UIMotion::DefaultPromptDelay;
    // Starts from the same constant that `SoftEasing` passes as its fallback, so the two agree
    // unless the ease is authored otherwise.
    UIMotionEaseConfig soft{UIMotion::EaseSoft};
    UIMotionEaseConfig move{UIMotion::EaseMove};
    UIMotionEaseConfig exit{UIMotion::EaseExit};
    UIMotionEaseConfig emphasis{UIMotion::EaseEmphasis};
    UIMotionEaseConfig popupOpen{UIMotion::PopupEaseOpen};
    UIMotionEaseConfig popupClose{UIMotion::PopupEaseClose};
    float updateCurrencyDelay = UIMotion::defaultUpdateCurrencyDelay;
    FIELDS(microDuration, enterDuration, exitDuration, moveDuration, fillDuration, trailFillDuration, pageSnapDuration,
           dynamicBackgroundFadeDuration, rewardPopDuration, popupEnterDuration, popupExitDuration, contentRevealDelay,
           contentStaggerDelay, promptDelay, soft, move, exit, emphasis, popupOpen, popupClose, updateCurrencyDelay)
};

} // namespace foundation
