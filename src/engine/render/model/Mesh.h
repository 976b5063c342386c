#pragma once

#include "engine/core/Math.h"
#include "engine/render/Bitmap.h"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace engine {

namespace gl {
class GpuMesh;
}

/// How one corner of a face is painted.
struct SurfacePaint {
    Color color{1, 1, 1, 1};
    /// How far each of the renderer's two accent colours multiplies `color`.
    Vec2 accents{0};
    /// 1 shines at full colour whatever the light.
    float glow = 0;
};

/// Flat-shaded triangles that no longer change once they are drawn. Renderers share it, and are drawn together.
class Mesh {
public:
    static constexpr float kNormalLength = 127;

    struct Vertex {
        Vec3 position;
        glm::vec<4, int8_t> normal;
        Pixel color;
        /// First accent, second accent, glow, ink.
        Pixel surface;
    };

    /// Shapes turned inside out, which the shader swells along their normals so that they show as a dark rim.
    struct Ink {
        std::vector<Vertex> vertices;
        std::vector<uint32_t> indices;
    };

    /// The outermost corners of one shape: enough to draw its shadow by.
    using Lump = std::vector<Vec3>;

    Mesh();
    ~Mesh();

    /// Adds a flat convex face, clockwise as seen from outside, with a paint for each corner.
    void AddFace(std::span<const Vec3> corners, std::span<const SurfacePaint> paints);
    /// Outlines the shape that was added from `firstIndex` on and lets it cast a shadow, if it is large enough to tell.
    void InkShape(size_t firstIndex);
    void MarkAsGround() { isGround = true; }
    /// Adds a copy of another mesh, each vertex as `change` makes it.
    template <class Change>
    void Append(const Mesh& other, Change change) {
        const auto first = static_cast<uint32_t>(vertices.size());
        for (const Vertex& vertex : other.vertices)
            Keep(change(vertex));
        for (uint32_t index : other.indices)
            indices.push_back(first + index);
        const auto firstInk = static_cast<uint32_t>(ink.vertices.size());
        for (const Vertex& vertex : other.ink.vertices)
            ink.vertices.push_back(change(vertex));
        for (uint32_t index : other.ink.indices)
            ink.indices.push_back(firstInk + index);
    }

    const std::vector<Vertex>& Vertices() const { return vertices; }
    const std::vector<uint32_t>& Indices() const { return indices; }
    const Ink& GetInk() const { return ink; }
    const std::vector<Lump>& Lumps() const { return lumps; }
    /// Shadows fall on it.
    bool IsGround() const { return isGround; }
    int TriangleCount() const { return static_cast<int>(indices.size() / 3); }
    const Vec3& Min() const { return min; }
    const Vec3& Max() const { return max; }
    bool IsSeeThrough() const { return seeThrough; }
    bool UsesAccents() const { return usesAccents; }
    /// Rises with each mesh made, to sort by.
    int Id() const { return id; }

    /// Only for the renderer.
    gl::GpuMesh& Gpu() const;

private:
    void Keep(const Vertex& vertex);

    int id;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    Ink ink;
    std::vector<Lump> lumps;
    bool isGround = false;
    Vec3 min{0};
    Vec3 max{0};
    bool seeThrough = false;
    bool usesAccents = false;
    mutable std::unique_ptr<gl::GpuMesh> gpu;
};

} // namespace engine
