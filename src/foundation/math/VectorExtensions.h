#pragma once

#include "engine/core/Math.h"

#include <span>

// Spare: copies of a vector with one part replaced. The engine has `WithY` for three dimensions.
namespace foundation {

using engine::WithY;

inline engine::Vec2 WithX(engine::Vec2 v, float x) {
    return {x, v.y};
}
inline engine::Vec2 WithY(engine::Vec2 v, float y) {
    return {v.x, y};
}
inline engine::Vec3 WithX(engine::Vec3 v, float x) {
    return {x, v.y, v.z};
}
inline engine::Vec3 WithZ(engine::Vec3 v, float z) {
    return {v.x, v.y, z};
}

/// Spare: the earlier one on a tie; the origin when there is none.
engine::Vec3 GetClosest(engine::Vec3 position, std::span<const engine::Vec3> otherPositions);

} // namespace foundation
