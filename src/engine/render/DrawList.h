#pragma once

#include "engine/core/Color.h"
#include "engine/core/Math.h"
#include "engine/render/Bitmap.h"
#include "engine/render/Sprite.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

/// A corner of a triangle; `uv` runs from (0, 0) at the sprite's bottom left to (1, 1) at its top right.
struct Vertex2D {
    Vec2 position{0};
    Vec2 uv{0};
    Color color{1, 1, 1, 1};
};

/// The same for triangles that do not lie in one plane.
struct Vertex3D {
    Vec3 position{0};
    Vec2 uv{0};
    Color color{1, 1, 1, 1};
};

/// How a distance-field glyph is painted. Its sprite holds the field in alpha (on white), larger inside; `edge`,
/// `outlineWidth` and `softness` are in the field's own units, 0 to 1.
struct GlyphStyle {
    Color color{1, 1, 1, 1};
    Color outlineColor{0, 0, 0, 0};
    /// The field's value at the letter's edge; lower it for a bolder letter.
    float edge = 0.5f;
    float outlineWidth = 0;
    /// Blur beyond the one pixel that is always smoothed.
    float softness = 0;
};

/// Flat, textured triangles in the order they are painted. Art, portraits and glyphs share one atlas and clipping is
/// done here, so only a mask or a sprite with its own texture starts a new draw call. An empty sprite is plain white.
///
/// On the screen the output space is pixels, from the bottom left, y up; for world canvases it is the world.
class DrawList {
public:
    enum class Stencil : uint8_t { Test, Raise, Lower };

    struct Vertex {
        Vec3 position;
        Vec2 uv;
        /// The texture's.
        float layer = 0;
        /// Both colours are premultiplied; one with no alpha adds its light.
        Pixel color;
        Pixel outlineColor;
        /// A glyph's edge, outline width and softness, all zero for pictures; then the amount of grey.
        Pixel style;
    };

    /// A run of indices that is one draw call.
    struct Batch {
        /// Null for the atlas.
        std::shared_ptr<Texture> texture;
        Stencil stencil = Stencil::Test;
        int maskDepth = 0;
        uint32_t firstIndex = 0;
        uint32_t indexCount = 0;
    };

    void Clear();

    /// From the coordinates of everything added next to the output space.
    void SetTransform(const Mat4& localToOutput) { transform = localToOutput; }
    const Mat4& CurrentTransform() const { return transform; }
    /// Drains the colour from what is added next: 0 none, 1 all.
    void SetGrey(float amount);
    /// Makes what is added next brighten what lies under it instead of covering it.
    void SetAdditive(bool on) { additive = on; }

    void AddQuad(const Sprite& sprite, const Rect& rect, const Color& color, const Rect& uv = {0, 0, 1, 1});
    /// Nine-slice by the sprite's borders times `borderScale`; they shrink together where the rectangle is too small.
    void AddSliced(const Sprite& sprite, const Rect& rect, const Color& color, float borderScale = 1);
    void AddTriangles(const Sprite& sprite, std::span<const Vertex2D> corners, std::span<const uint16_t> triangles);
    void AddTriangles(const Sprite& sprite, std::span<const Vertex3D> corners, std::span<const uint16_t> triangles,
                      const Color& tint);
    /// A quad anywhere in space, reaching `halfRight` and `halfUp` from its centre.
    void AddQuad(const Sprite& sprite, const Vec3& center, const Vec3& halfRight, const Vec3& halfUp,
                 const Color& color);
    void AddGlyph(const Sprite& glyph, const Rect& rect, const GlyphStyle& style);

    /// Cuts everything up to the matching PopClip to `rect`, given in the current transform's coordinates. Nests.
    void PushClip(const Rect& rect);
    void PopClip();

    /// What is added between BeginMask and EndMask is not shown: its opaque pixels are the only place where anything
    /// shows until the matching PopMask. Nests. Costs three draw calls, so prefer PushClip for rectangles.
    void BeginMask();
    void EndMask();
    void PopMask();

    const std::vector<Vertex>& Vertices() const { return vertices; }
    const std::vector<uint32_t>& Indices() const { return indices; }
    const std::vector<Batch>& Batches() const { return batches; }

private:
    struct Mask {
        size_t firstBatch = 0;
        size_t endBatch = 0;
    };

    Rect UseSprite(const Sprite& sprite);
    Vertex Paint(const Color& color) const;
    Vertex Placed(Vertex paint, const Vec3& position, Vec2 uv) const;
    template <class Corner>
    void AddIndexed(const Sprite& sprite, std::span<const Corner> corners, std::span<const uint16_t> triangles,
                    const Color& tint);
    void AddRect(const Rect& rect, const Rect& uv, Vertex paint);
    void AddPolygon(std::span<const Vertex> corners);
    void AddFan(std::span<const Vertex> corners);
    void AddTriangle(size_t a, size_t b, size_t c);

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Batch> batches;
    std::vector<Vec4> clipPlanes;
    std::vector<Mask> masks;
    /// No batch before this one is added to.
    size_t firstOpenBatch = 0;
    Mat4 transform{1};
    Stencil stencil = Stencil::Test;
    int maskDepth = 0;
    /// Of the sprite in use.
    float layer = 0;
    uint8_t grey = 0;
    bool additive = false;
};

} // namespace engine
