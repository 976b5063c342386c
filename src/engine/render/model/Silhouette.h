#pragma once

#include "engine/render/model/Mesh.h"

namespace engine {

/// One shape of a mesh with its faces joined at their corners, from which its outline and its shadow are made.
class Silhouette {
public:
    Silhouette(std::span<const Mesh::Vertex> vertices, std::span<const uint32_t> triangles);

    /// The diagonal of its bounds.
    float Size() const { return corners.empty() ? 0 : glm::distance(min, max); }
    void AddTo(Mesh::Ink& ink) const;
    Mesh::Lump OutermostCorners() const;

private:
    struct Corner {
        Mesh::Vertex vertex;
        /// The normals of the faces that meet here, each weighted by its angle.
        Vec3 outward{0};
    };

    uint32_t CornerAt(const Mesh::Vertex& vertex);

    std::vector<Corner> corners;
    std::vector<uint32_t> indices;
    Vec3 min{std::numeric_limits<float>::max()};
    Vec3 max{std::numeric_limits<float>::lowest()};
};

} // namespace engine
