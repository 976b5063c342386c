/*
 * Plays a short ring of sparks that fly out from the centre, grow and shrink, and fade, and then
 * hides itself again.
 */
#include "features/seasonpass/track/SeasonPassLevelCelebrationView.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include <cmath>

namespace features {

using namespace SeasonPassEasing;

REGISTER_COMPONENT(SeasonPassLevelCelebrationView)

Task<> SeasonPassLevelCelebrationView::PlayAsync() {
    // With no sparks to move, the caller still gets a short wait, and ShowBurst is not reached
    // with an empty list.
    if (sparks.empty()) {
        co_await RealSeconds(emptyFallbackDuration);
        co_return;
    }
    SetActive(true);
    co_await Animate(duration, [this](float t) { ShowBurst(t); });
    Hide();
}

void SeasonPassLevelCelebrationView::ShowBurst(float t) {
    for (size_t i = 0; i < sparks.size(); ++i) {
        // The sparks share the full circle evenly: 8 of them stand 45 degrees apart, with every
        // second one flying 108 units instead of 78.
        const float angle = angleOffset + 2 * kPi * static_cast<float>(i) / static_cast<float>(sparks.size());
        const float radius = OutCubic(t) * (sparkDistance + (i % 2 == 1 ? alternateDistance : 0));
        RectTransform::Of(sparks[i])->SetAnchoredPosition(Vec2(std::cos(angle), std::sin(angle)) * radius);
        SetScale(sparks[i], sparkBaseScale + std::sin(t * kPi) * sparkScaleAmount);
        sparks[i]->SetAlpha(1 - InverseLerp(sparkFadeStart, sparkFadeStart + sparkFadeDuration, t));
    }
    canvasGroup->SetAlpha(1 - InverseLerp(groupFadeStart, groupFadeStart + groupFadeDuration, t));
}

} // namespace features
