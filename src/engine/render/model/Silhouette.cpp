#include "engine/render/model/Silhouette.h"

#include <algorithm>

namespace engine {
namespace {

constexpr float kSameCorner = 1e-4f;
/// A corner this near y = 0 stands on something, which would hide a rim that swelled downwards.
constexpr float kFootHeight = 0.025f;
constexpr float kFootLift = 0.15f;
/// Cameras look down, and so never see the ink behind a face whose normal is as upright as this.
constexpr float kAlwaysSeen = 0.82f;

float AngleBetween(const Vec3& a, const Vec3& b) {
    return std::acos(std::clamp(glm::dot(Normalized(a), Normalized(b)), -1.0f, 1.0f));
}

} // namespace

Silhouette::Silhouette(std::span<const Mesh::Vertex> vertices, std::span<const uint32_t> triangles) {
    for (size_t first = 0; first < triangles.size(); first += 3) {
        const auto at = [&](size_t i) -> const Mesh::Vertex& { return vertices[triangles[first + i % 3]]; };
        for (size_t i = 0; i < 3; ++i) {
            const float angle = AngleBetween(at(i + 1).position - at(i).position, at(i + 2).position - at(i).position);
            const uint32_t corner = CornerAt(at(i));
            corners[corner].outward += Vec3(at(i).normal) * angle;
            if (at(i).normal.y < kAlwaysSeen * Mesh::kNormalLength) indices.push_back(corner);
        }
    }
}

uint32_t Silhouette::CornerAt(const Mesh::Vertex& vertex) {
    for (uint32_t i = 0; i < corners.size(); ++i)
        if (glm::distance(corners[i].vertex.position, vertex.position) < kSameCorner) return i;
    corners.push_back({vertex});
    min = glm::min(min, vertex.position);
    max = glm::max(max, vertex.position);
    return static_cast<uint32_t>(corners.size() - 1);
}

void Silhouette::AddTo(Mesh::Ink& ink) const {
    const auto first = static_cast<uint32_t>(ink.vertices.size());
    for (auto [vertex, outward] : corners) {
        outward = Normalized(outward);
        if (glm::abs(vertex.position.y) < kFootHeight) outward.y = std::max(outward.y, kFootLift);
        vertex.normal = Vec4(Normalized(outward) * Mesh::kNormalLength, 0);
        vertex.surface.a = 255;
        ink.vertices.push_back(vertex);
    }
    for (auto index = indices.rbegin(); index != indices.rend(); ++index)
        ink.indices.push_back(first + *index);
}

Mesh::Lump Silhouette::OutermostCorners() const {
    Mesh::Lump lump;
    const Vec3 size = glm::max(max - min, Vec3(kSameCorner));
    // Towards the corners, edges and faces of its bounds.
    for (int i = 0; i < 27; ++i) {
        const Vec3 direction = Vec3(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1) / size;
        const auto reach = [&](const Corner& corner) { return glm::dot(corner.vertex.position, direction); };
        const Vec3 farthest = std::ranges::max(corners, {}, reach).vertex.position;
        if (std::ranges::find(lump, farthest) == lump.end()) lump.push_back(farthest);
    }
    return lump;
}

} // namespace engine
