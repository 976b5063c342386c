/*
 * Works out which motions of an entrance take time, where a slide starts and how far a stretch has
 * got. A custom slide distance or stretch multiplier of 0 or less counts as unset, each axis on
 * its own. Nothing here changes the settings, so the calls may come in any order.
 */
#include "foundation/ui/animation/UIEnableAnimationStats.h"

#include <algorithm>

namespace foundation {

using namespace engine;
using enum UIEnableAnimationType;

namespace {

constexpr float kWidestAt = 0.45f;
constexpr float kSettleAt = 0.75f;

float PositiveOr(float value, float fallback) {
    return value > 0 ? value : fallback;
}

} // namespace

bool UIEnableAnimationStats::Has(UIEnableAnimationType type) const {
    return std::ranges::find(animationTypes, type) != animationTypes.end();
}

bool UIEnableAnimationStats::Slides() const {
    return Has(SlideUp) || Has(SlideDown) || Has(SlideRight) || Has(SlideLeft);
}

bool UIEnableAnimationStats::PlaysMotions() const {
    return duration > 0 && (Slides() || Has(Scale) || Has(Rotate) || Has(Fade));
}

bool UIEnableAnimationStats::PlaysStretch() const {
    return Has(Stretch) && EffectiveStretchDuration() > 0;
}

Vec2 UIEnableAnimationStats::SlideOffset(Vec2 clearance) const {
    const Vec2 distance(PositiveOr(customSlideDistance.x, clearance.x), PositiveOr(customSlideDistance.y, clearance.y));
    // The bools subtract to -1, 0 or 1, so opposite directions cancel out. SlideUp alone gives (0,
    // -1): with a clearance of 1000 and a multiplier of 1.1 the start lies 1100 below.
    const Vec2 side(Has(SlideLeft) - Has(SlideRight), Has(SlideDown) - Has(SlideUp));
    return side * distance * std::max(0.0f, autoSlideDistanceMultiplier) + additionalStartOffset;
}

Vec3 UIEnableAnimationStats::StretchedScale(Vec3 rest, float progress) const {
    const float x = PositiveOr(stretchMultiplier.x, DefaultStretchMultiplier.x);
    const float y = PositiveOr(stretchMultiplier.y, DefaultStretchMultiplier.y);
    const Vec3 widest = rest * Vec3(x, y, 1);
    // Each axis takes half of the other's excess: 1.12 and 0.88 settle at 0.94 and 1.06 times
    // `rest`.
    const Vec3 settle = rest * Vec3(1 + (y - 1) / 2, 1 + (x - 1) / 2, 1);

    if (progress < kWidestAt) return LerpUnclamped(rest, widest, progress / kWidestAt);
    if (progress < kSettleAt) return LerpUnclamped(widest, settle, (progress - kWidestAt) / (kSettleAt - kWidestAt));
    return LerpUnclamped(settle, rest, (progress - kSettleAt) / (1 - kSettleAt));
}

} // namespace foundation
