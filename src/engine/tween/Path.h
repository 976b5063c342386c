#pragma once

#include "engine/core/Math.h"

#include <span>

namespace engine {

// Points on a path through waypoints, for t from 0 to 1. Each pair of neighbouring waypoints gets an equal share of
// t, whatever its length.

Vec3 EvalLinear(std::span<const Vec3> wp, float t);
Vec3 EvalCatmullRom(std::span<const Vec3> wp, float t);

/// One uniform Catmull-Rom segment, between `p1` and `p2`.
Vec3 CatmullRom(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);

} // namespace engine
