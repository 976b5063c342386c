/*
 * Lets the corners of each lump fall along the light onto y = 0 and covers where they land with
 * one polygon of at most eight corners. The polygons gather in one list until it is cleared.
 */
#include "engine/render/world/CastShadows.h"

#include "engine/render/model/Mesh.h"

#include <algorithm>
#include <array>

namespace engine {
namespace {

constexpr Color kShadowColor{0.08f, 0.10f, 0.32f, 0.27f};
/// What is lower throws no shadow worth its triangles.
constexpr float kLowestCaster = 0.15f;
constexpr size_t kMostCorners = 8;
// Six triangles fan out from corner 0; a polygon of n corners uses the first 3 * (n - 2) indices.
constexpr uint16_t kFan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6, 0, 6, 7};

/// How far a point lies towards each of eight ways, going round.
std::array<float, kMostCorners> Reaches(Vec2 point) {
    const float sum = point.x + point.y, difference = point.x - point.y;
    return {point.x, sum, point.y, -difference, -point.x, -sum, -point.y, difference};
}

} // namespace

// The light must have a y other than 0. For toLight (1, 2, 0) the slant is (-0.5, 0), so a point 2
// high falls 1 towards -x.
CastShadows::CastShadows(const Vec3& toLight) : slant(Vec2(toLight.x, toLight.z) / -toLight.y) {}

void CastShadows::Add(const Mesh& mesh, const Mat4& toWorld) {
    for (const Mesh::Lump& lump : mesh.Lumps())
        AddLump(lump, toWorld);
}

void CastShadows::AddLump(std::span<const Vec3> corners, const Mat4& toWorld) {
    const auto place = [&](const Vec3& corner) { return Vec3(toWorld * Vec4(corner, 1)); };
    // One corner at or above the limit is enough to keep the whole lump. A lump with no corners
    // also ends here.
    if (std::ranges::all_of(corners, [&](const Vec3& corner) { return place(corner).y < kLowestCaster; })) return;

    std::array<Vec2, kMostCorners> farthest{};
    std::array<float, kMostCorners> reach;
    reach.fill(std::numeric_limits<float>::lowest());
    for (const Vec3& corner : corners) {
        const Vec3 point = place(corner);
        // Corners under the plane count as lying on it; a negative height would push them towards
        // the light.
        const Vec2 fallen = Vec2(point.x, point.z) + slant * std::max(point.y, 0.0f);
        const std::array<float, kMostCorners> along = Reaches(fallen);
        for (size_t i = 0; i < kMostCorners; ++i) {
            if (along[i] <= reach[i]) continue;
            reach[i] = along[i];
            farthest[i] = fallen;
        }
    }

    std::array<Vertex3D, kMostCorners> polygon;
    size_t count = 0;
    for (size_t i = 0; i < kMostCorners; ++i) {
        // One point is often the farthest in several neighbouring ways, so only the last of each
        // run is kept.
        if (farthest[i] != farthest[(i + 1) % kMostCorners])
            polygon[count++].position = {farthest[i].x, 0, farthest[i].y};
    }
    if (count < 3) return;
    list.AddTriangles({}, std::span(polygon).first(count), std::span(kFan).first(3 * (count - 2)), kShadowColor);
}

} // namespace engine
