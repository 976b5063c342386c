#pragma once

#include "foundation/Prelude.h"

namespace battle {

/// Stands for no position at all; markers that are not in use are parked there.
inline const Vec3 kNoPosition{-100, -100, -100};

inline float SqrDistanceXZ(Vec3 a, Vec3 b) {
    return SqrLength(WithY(a - b, 0));
}
inline float DistanceXZ(Vec3 a, Vec3 b) {
    return std::sqrt(SqrDistanceXZ(a, b));
}

/// The x and z of the cell that holds a position.
inline Vec2i CellOf(Vec3 position) {
    return {RoundToInt(position.x), RoundToInt(position.z)};
}
inline Vec3 CellCenter(Vec2i cell) {
    return Vec3(cell.x, 0, cell.y);
}
inline Vec3 SnapToCell(Vec3 position) {
    return CellCenter(CellOf(position));
}

inline bool IsValidVector3(Vec3 v) {
    return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z);
}
inline bool IsValidQuaternion(Quat q) {
    return IsValidVector3({q.x, q.y, q.z}) && std::isfinite(q.w);
}

} // namespace battle
