#include "features/seasonpass/track/SeasonPassLevelCelebrationView.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include <cmath>

namespace features {

using namespace SeasonPassEasing;

namespace {

constexpr float kEmptyFallbackDuration = 0.11f;
constexpr float kDuration = 0.46f;
constexpr float kAngleOffset = 0.18f;
constexpr float kSparkDistance = 78;
constexpr float kAlternateDistance = 30;
constexpr float kSparkBaseScale = 0.45f;
constexpr float kSparkScaleAmount = 0.95f;
constexpr float kSparkFadeStart = 0.55f;
constexpr float kGroupFadeStart = 0.72f;

} // namespace

REGISTER_COMPONENT(SeasonPassLevelCelebrationView)

Task<> SeasonPassLevelCelebrationView::PlayAsync() {
    if (sparks.empty()) {
        co_await RealSeconds(kEmptyFallbackDuration);
        co_return;
    }
    SetActive(true);
    co_await Animate(kDuration, [this](float t) { ShowBurst(t); });
    Hide();
}

void SeasonPassLevelCelebrationView::ShowBurst(float t) {
    for (size_t i = 0; i < sparks.size(); ++i) {
        const float angle = kAngleOffset + 2 * kPi * static_cast<float>(i) / static_cast<float>(sparks.size());
        const float radius = OutCubic(t) * (kSparkDistance + (i % 2 == 1 ? kAlternateDistance : 0));
        RectTransform::Of(sparks[i])->SetAnchoredPosition(Vec2(std::cos(angle), std::sin(angle)) * radius);
        SetScale(sparks[i], kSparkBaseScale + std::sin(t * kPi) * kSparkScaleAmount);
        sparks[i]->SetAlpha(1 - InverseLerp(kSparkFadeStart, 1, t));
    }
    canvasGroup->SetAlpha(1 - InverseLerp(kGroupFadeStart, 1, t));
}

} // namespace features
