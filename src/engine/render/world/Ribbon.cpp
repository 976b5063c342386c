/*
 * Sets two corners at each point, one to either side, and joins neighbouring pairs with two
 * triangles. Fewer than two points add nothing.
 */
#include "engine/render/world/Ribbon.h"

#include "engine/render/DrawList.h"

namespace engine {

void AddRibbon(DrawList& list, const Sprite& sprite, std::span<const RibbonPoint> points, const Vec3& facing) {
    if (points.size() < 2) return;
    const size_t last = points.size() - 1;
    std::vector<Vertex3D> corners;
    std::vector<uint16_t> triangles;
    for (size_t i = 0; i <= last; ++i) {
        // The direction runs from the point before to the point after; an end uses itself for the
        // one it lacks.
        const Vec3 along = points[std::min(i + 1, last)].position - points[i > 0 ? i - 1 : 0].position;
        const Vec3 across = glm::cross(facing, along);
        const float length = glm::length(across);
        // Where the path runs along `facing`, the strip narrows to nothing instead of dividing by
        // 0.
        const Vec3 half = length > 0 ? across * (points[i].width / 2 / length) : Vec3(0);
        const float u = static_cast<float>(i) / static_cast<float>(last);
        corners.push_back({points[i].position - half, {u, 0}, points[i].color});
        corners.push_back({points[i].position + half, {u, 1}, points[i].color});
        if (i == last) break;
        for (size_t corner : {0, 1, 2, 1, 3, 2})
            triangles.push_back(static_cast<uint16_t>(2 * i + corner));
    }
    list.AddTriangles(sprite, corners, triangles, Color::White());
}

} // namespace engine
