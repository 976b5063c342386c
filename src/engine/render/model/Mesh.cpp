/*
 * Collects faces into vertex and index lists, with bounds and flags kept up as each vertex passes
 * through Keep. InkShape reads back the faces added since a given index to make outlines and
 * shadow corners, so it must follow them. Gpu uploads the result when first asked, and again after
 * the context is lost, so the mesh should be complete by then.
 */
#include "engine/render/model/Mesh.h"

#include "engine/render/gl/GpuMesh.h"
#include "engine/render/model/Silhouette.h"

namespace engine {
namespace {

constexpr float kSmallestArea = 1e-9f;
/// Diagonals of a shape's bounds.
constexpr float kSmallestInked = 0.25f;
constexpr float kSmallestCaster = 0.35f;

int lastMeshId = 0;

} // namespace

Mesh::Mesh() : id(++lastMeshId) {}

// Defined here because the header only declares GpuMesh, and unique_ptr needs the whole type to
// delete it.
Mesh::~Mesh() = default;

void Mesh::AddFace(std::span<const Vec3> corners, std::span<const SurfacePaint> paints) {
    Vec3 area(0);
    // Sums a fan of cross products, so a few corners in line do not spoil the normal; the length
    // is twice the face's area.
    for (size_t i = 2; i < corners.size(); ++i)
        area += glm::cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    // Written as a negation so that NaN is turned away too.
    if (!(glm::length(area) > kSmallestArea)) return;
    const Vec4 normal(glm::round(glm::normalize(area) * kNormalLength), 0);

    const auto first = static_cast<uint32_t>(vertices.size());
    for (uint32_t i = 0; i < corners.size(); ++i) {
        const SurfacePaint& paint = paints[i];
        Keep({corners[i], glm::vec<4, int8_t>(normal), Pixel::From(paint.color),
              Pixel::From({paint.accents.x, paint.accents.y, paint.glow, 0})});
        // Corners 0 to 3 give the triangles 0, 1, 2 and 0, 2, 3.
        if (i >= 2) indices.insert(indices.end(), {first, first + i - 1, first + i});
    }
}

void Mesh::InkShape(size_t firstIndex) {
    const Silhouette shape(vertices, std::span(indices).subspan(firstIndex));
    if (shape.Size() >= kSmallestInked) shape.AddTo(ink);
    if (shape.Size() >= kSmallestCaster) lumps.push_back(shape.OutermostCorners());
}

void Mesh::Keep(const Vertex& vertex) {
    min = vertices.empty() ? vertex.position : glm::min(min, vertex.position);
    max = vertices.empty() ? vertex.position : glm::max(max, vertex.position);
    seeThrough |= vertex.color.a < 255;
    usesAccents |= vertex.surface.r > 0 || vertex.surface.g > 0;
    vertices.push_back(vertex);
}

gl::GpuMesh& Mesh::Gpu() const {
    if (!gpu || gpu->IsStale()) gpu = std::make_unique<gl::GpuMesh>(*this);
    return *gpu;
}

} // namespace engine
