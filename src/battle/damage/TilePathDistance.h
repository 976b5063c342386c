#pragma once

#include "foundation/Prelude.h"

#include <span>

/// Distances along a path, on the ground plane and by the tile: a segment is as long as |dx| + |dz|. What cannot be
/// reached is infinitely far.
namespace battle::TilePathDistance {

inline constexpr float TileWorldSize = 1.0f;

struct PathProjection {
    float DistanceAlongPath = 0;
    float LateralDistance = 0;
};

PathProjection ProjectOntoPath(std::span<const Vec3> path, Vec3 position);
/// In either direction.
float Calculate(std::span<const Vec3> path, Vec3 origin, Vec3 destination);
/// A destination behind the origin cannot be reached.
float CalculateForward(std::span<const Vec3> path, Vec3 origin, Vec3 destination);
float CalculateToPathEnd(std::span<const Vec3> path, Vec3 origin);

inline float ManhattanDistance(Vec3 a, Vec3 b) {
    return std::abs(a.x - b.x) + std::abs(a.z - b.z);
}
inline float CalculateDirect(Vec3 a, Vec3 b) {
    return ManhattanDistance(a, b);
}
inline Vec3 Flatten(Vec3 point) {
    return WithY(point, 0);
}

} // namespace battle::TilePathDistance
