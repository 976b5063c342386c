/*
 * Declares the burst with its timing, where the fade starts and lengths are shares of the whole
 * duration and not seconds.
 */
#pragma once

#include "foundation/Prelude.h"

namespace engine {
class CanvasGroup;
class Image;
} // namespace engine

namespace features {

/// The burst of sparks on a level that has just been reached.
class SeasonPassLevelCelebrationView : public Component {
public:
    Task<> PlayAsync();
    void Hide() { SetActive(false); }

private:
    void ShowBurst(float t);

    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<Image>> sparks;

    float emptyFallbackDuration = 0.11f;
    float duration = 0.46f;
    float angleOffset = 0.18f;
    float sparkDistance = 78;
    float alternateDistance = 30;
    // The scale runs from 0.45 up to 1.4 halfway through and back.
    float sparkBaseScale = 0.45f;
    float sparkScaleAmount = 0.95f;
    float sparkFadeStart = 0.55f;
    float sparkFadeDuration = 0.45f;
    // The group fade comes on top of each spark's own: 0.72 + 0.28 ends at 1, together with 0.55 +
    // 0.45.
    float groupFadeStart = 0.72f;
    float groupFadeDuration = 0.28f;
    FIELDS(canvasGroup, sparks, emptyFallbackDuration, duration, angleOffset, sparkDistance, alternateDistance,
           sparkBaseScale, sparkScaleAmount, sparkFadeStart, sparkFadeDuration, groupFadeStart, groupFadeDuration)
};

} // namespace features
