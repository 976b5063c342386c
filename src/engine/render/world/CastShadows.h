#pragma once

#include "engine/render/DrawList.h"

namespace engine {

class Mesh;

/// The shadows that the sun throws on the plane y = 0: a polygon of a few corners for each large shape.
class CastShadows {
public:
    explicit CastShadows(const Vec3& toLight);

    void Add(const Mesh& mesh, const Mat4& toWorld);
    void Clear() { list.Clear(); }
    const DrawList& List() const { return list; }

private:
    void AddLump(std::span<const Vec3> corners, const Mat4& toWorld);

    /// How far along x and z a shadow falls for each unit of height.
    Vec2 slant;
    DrawList list;
};

} // namespace engine
