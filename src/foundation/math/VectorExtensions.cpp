/*
 * Finds the nearest of several points by squared distance, which ranks them as the true distance
 * would, without a square root.
 */
#include "foundation/math/VectorExtensions.h"

#include <algorithm>

namespace foundation {

using engine::Vec3;

Vec3 GetClosest(Vec3 position, std::span<const Vec3> otherPositions) {
    if (otherPositions.empty()) return Vec3(0);
    return std::ranges::min(otherPositions, {},
                            [position](Vec3 other) { return engine::SqrDistance(position, other); });
}

} // namespace foundation
