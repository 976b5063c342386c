#include "engine/render/world/CastShadows.h"

#include "engine/render/model/Mesh.h"

#include <array>

namespace engine {
namespace {

constexpr Color kShadowColor{0.08f, 0.10f, 0.32f, 0.27f};
/// What is lower throws no shadow worth its triangles.
constexpr float kLowestCaster = 0.15f;
constexpr size_t kMostCorners = 8;
const std::array<Vec2, kMostCorners> kCompass{{{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}}};
constexpr uint16_t kFan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6, 0, 6, 7};

} // namespace

CastShadows::CastShadows(const Vec3& toLight) : slant(Vec2(toLight.x, toLight.z) / -toLight.y) {}

void CastShadows::Add(const Mesh& mesh, const Mat4& toWorld) {
    for (const Mesh::Lump& lump : mesh.Lumps())
        AddLump(lump, toWorld);
}

void CastShadows::AddLump(std::span<const Vec3> corners, const Mat4& toWorld) {
    std::array<Vec2, kMostCorners> farthest{};
    std::array<float, kMostCorners> reach;
    reach.fill(std::numeric_limits<float>::lowest());
    float top = 0;
    for (const Vec3& corner : corners) {
        const Vec3 point = toWorld * Vec4(corner, 1);
        const Vec2 fallen = Vec2(point.x, point.z) + slant * std::max(point.y, 0.0f);
        top = std::max(top, point.y);
        for (size_t i = 0; i < kMostCorners; ++i) {
            const float along = glm::dot(fallen, kCompass[i]);
            if (along <= reach[i]) continue;
            reach[i] = along;
            farthest[i] = fallen;
        }
    }
    if (top < kLowestCaster) return;

    std::array<Vertex3D, kMostCorners> polygon;
    size_t count = 0;
    for (size_t i = 0; i < kMostCorners; ++i) {
        if (farthest[i] != farthest[(i + 1) % kMostCorners])
            polygon[count++].position = {farthest[i].x, 0, farthest[i].y};
    }
    if (count < 3) return;
    list.AddTriangles({}, std::span(polygon).first(count), std::span(kFan).first(3 * (count - 2)), kShadowColor);
}

} // namespace engine
