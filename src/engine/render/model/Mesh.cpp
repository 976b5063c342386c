#include "engine/render/model/Mesh.h"

#include "engine/render/gl/GpuMesh.h"

namespace engine {
namespace {

constexpr float kSmallestArea = 1e-9f;
constexpr float kNormalRange = 127;

int lastMeshId = 0;

} // namespace

Mesh::Mesh() : id(++lastMeshId) {}

Mesh::~Mesh() = default;

void Mesh::AddFace(std::span<const Vec3> corners, std::span<const SurfacePaint> paints) {
    Vec3 area(0);
    for (size_t i = 2; i < corners.size(); ++i)
        area += glm::cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    if (!(glm::length(area) > kSmallestArea)) return;
    const Vec4 normal(glm::round(glm::normalize(area) * kNormalRange), 0);

    const auto first = static_cast<uint32_t>(vertices.size());
    if (first == 0) min = max = corners[0];
    for (uint32_t i = 0; i < corners.size(); ++i) {
        const SurfacePaint& paint = paints[i];
        vertices.push_back({corners[i], glm::vec<4, int8_t>(normal), Pixel::From(paint.color),
                            Pixel::From({paint.accents.x, paint.accents.y, paint.glow, 0})});
        seeThrough |= paint.color.a < 1;
        usesAccents |= paint.accents != Vec2(0);
        min = glm::min(min, corners[i]);
        max = glm::max(max, corners[i]);
        if (i >= 2) indices.insert(indices.end(), {first, first + i - 1, first + i});
    }
}

gl::GpuMesh& Mesh::Gpu() const {
    if (!gpu || gpu->IsStale()) gpu = std::make_unique<gl::GpuMesh>(*this);
    return *gpu;
}

} // namespace engine
