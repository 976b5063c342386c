/*
 * Finds three small contours in a glyph outline and rewrites their points in place, so that the
 * dots are larger and their group points downwards. Contours are first sorted out by size alone,
 * and the group is then tested by count, height and width. An outline that fails a test is left
 * untouched.
 */
#include "engine/text/TripleDots.h"

#include "engine/core/Math.h"

#include <ft2build.h>
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <span>
#include <vector>

namespace engine {
namespace {

// In ems.
constexpr float kSmallestDot = 0.07f;
constexpr float kDotAboveLetter = 0.126f;
constexpr float kWidestGroup = 0.3f;

struct Dot {
    std::span<FT_Vector> points;
    Rect bounds;
};

Rect BoundsOf(std::span<const FT_Vector> points) {
    const auto [left, right] = std::ranges::minmax(points, {}, &FT_Vector::x);
    const auto [bottom, top] = std::ranges::minmax(points, {}, &FT_Vector::y);
    return Rect::FromCorners({left.x, bottom.y}, {right.x, top.y});
}

std::vector<Dot> SmallDotsOf(const FT_Outline& outline, float unitsPerEm) {
    std::vector<Dot> dots;
    int first = 0;
    // Each contour entry is the index of its last point, so the next contour starts one past it.
    for (const int last : std::span(outline.contours, outline.n_contours)) {
        const std::span points(outline.points + first, outline.points + last + 1);
        first = last + 1;
        const Rect bounds = BoundsOf(points);
        const auto [shorter, longer] = std::minmax({bounds.width / unitsPerEm, bounds.height / unitsPerEm});
        if (shorter > kSmallestDot && longer < kDotAboveLetter) dots.push_back({points, bounds});
    }
    return dots;
}

} // namespace

void MendTripleDots(FT_Outline& outline, float unitsPerEm) {
    const std::vector<Dot> dots = SmallDotsOf(outline, unitsPerEm);
    if (dots.size() != 3) return;
    Vec2 min = dots[0].bounds.Min();
    Vec2 max = dots[0].bounds.Max();
    for (const Dot& dot : dots) {
        min = glm::min(min, dot.bounds.Min());
        max = glm::max(max, dot.bounds.Max());
    }
    const Vec2 middle = (min + max) / 2.0f;
    if (middle.y > 0 || max.x - min.x > kWidestGroup * unitsPerEm) return;

    const auto isHigh = [&](const Dot& dot) { return dot.bounds.Center().y > middle.y; };
    // One dot above the middle and two below it mean that the tip is up.
    const bool tipIsUp = std::ranges::count_if(dots, isHigh) == 1;
    const float growth = kDotAboveLetter * unitsPerEm / dots[0].bounds.width;
    for (const Dot& dot : dots) {
        for (FT_Vector& point : dot.points) {
            // Scaling about the group's middle spreads the dots as much as it enlarges them, so
            // their proportions hold: dots 0.09 em wide get a growth of 1.4. A negative growth in
            // y also turns the group over.
            point.x = std::lround(middle.x + (static_cast<float>(point.x) - middle.x) * growth);
            point.y = std::lround(middle.y + (static_cast<float>(point.y) - middle.y) * (tipIsUp ? -growth : growth));
        }
    }
}

} // namespace engine
