/*
 * Finds which pair of waypoints a t falls between, then interpolates there, in a line or with a
 * spline.
 */
#include "engine/tween/Path.h"

#include <algorithm>

namespace engine {
namespace {

struct Segment {
    size_t index;
    float fraction;
};

// Needs at least two waypoints, or the subtraction wraps around. With five, t = 0.6 gives 2.4:
// segment 2, fraction 0.4. At t = 1 the index is held at 3 with fraction 1, so that i + 1 stays in
// range.
Segment SegmentAt(size_t waypoints, float t) {
    const float along = std::clamp(t, 0.0f, 1.0f) * static_cast<float>(waypoints - 1);
    const size_t index = std::min(static_cast<size_t>(along), waypoints - 2);
    return {index, along - static_cast<float>(index)};
}

Vec3 OnlyPoint(std::span<const Vec3> wp) {
    return wp.empty() ? Vec3(0, 0, 0) : wp.front();
}

} // namespace

Vec3 EvalLinear(std::span<const Vec3> wp, float t) {
    if (wp.size() < 2) return OnlyPoint(wp);
    const auto [i, fraction] = SegmentAt(wp.size(), t);
    return wp[i] + (wp[i + 1] - wp[i]) * fraction;
}

Vec3 EvalCatmullRom(std::span<const Vec3> wp, float t) {
    if (wp.size() < 2) return OnlyPoint(wp);
    const auto [i, fraction] = SegmentAt(wp.size(), t);
    // The end waypoints are doubled where a neighbour is missing.
    return CatmullRom(wp[i == 0 ? 0 : i - 1], wp[i], wp[i + 1], wp[std::min(i + 2, wp.size() - 1)], fraction);
}

Vec3 CatmullRom(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t) {
    const Vec3 linear = p2 - p0;
    const Vec3 square = 2.0f * p0 - 5.0f * p1 + 4.0f * p2 - p3;
    const Vec3 cubic = 3.0f * p1 - p0 - 3.0f * p2 + p3;
    return 0.5f * (2.0f * p1 + linear * t + square * (t * t) + cubic * (t * t * t));
}

} // namespace engine
