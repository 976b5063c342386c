/*
 * Collects textured triangles into one vertex and index list, split into batches that are one draw
 * call each. An Add call first lets UseSprite pick the batch and the texture layer, then makes a
 * vertex with Paint, places it through the transform and hands it on to be clipped and indexed.
 * UseSprite has to come before Paint, which copies the layer it sets. Clip planes are kept in
 * output space and cut the geometry itself, while masks are recorded as batches with a stencil
 * mode and depth.
 */
#include "engine/render/DrawList.h"

#include "engine/render/SpriteSource.h"

#include <algorithm>
#include <array>

namespace engine {
namespace {

using Vertex = DrawList::Vertex;

// PushClip adds exactly this many planes on both of its paths, which is what lets PopClip remove
// them by count.
constexpr size_t kPlanesPerClip = 4;

const Sprite& White() {
    static const Sprite white = Sprite::FromBitmap(Bitmap(4, 4, {255, 255, 255, 255}), "white");
    return white;
}

Pixel Premultiplied(const Color& color, bool additive) {
    const float alpha = std::clamp(color.a, 0.0f, 1.0f);
    // Colour is scaled by alpha in both cases; additive paint then drops its alpha, so it hides
    // nothing beneath. White at alpha 0.5 becomes 128, 128, 128 with alpha 128, or 0 when
    // additive.
    return Pixel::From({color.r * alpha, color.g * alpha, color.b * alpha, additive ? 0 : alpha});
}

Vec2 PointIn(const Rect& rect, Vec2 share) {
    return {rect.x + rect.width * share.x, rect.y + rect.height * share.y};
}

Vec3 InSpace(Vec2 position) {
    return {position, 0};
}

Vec3 InSpace(const Vec3& position) {
    return position;
}

// Zero or more is the side that is kept. The value is a true distance only for a plane with a unit
// normal, but Cut needs just its sign and ratios.
float Side(const Vec4& plane, const Vertex& vertex) {
    return glm::dot(Vec3(plane), vertex.position) + plane.w;
}

Vertex Between(const Vertex& from, const Vertex& to, float share) {
    const auto mix = [share](uint8_t a, uint8_t b) { return static_cast<uint8_t>(a + (b - a) * share + 0.5f); };
    // Layer, outline and style come from `from`; they are equal across the corners of one polygon,
    // so only position, uv and colour need mixing.
    Vertex result = from;
    result.position = glm::mix(from.position, to.position, share);
    result.uv = glm::mix(from.uv, to.uv, share);
    result.color = {mix(from.color.r, to.color.r), mix(from.color.g, to.color.g), mix(from.color.b, to.color.b),
                    mix(from.color.a, to.color.a)};
    return result;
}

// Walks the edges of a convex polygon, keeping the corners inside and adding a point wherever an
// edge crosses the plane. Sides of 3 and -1 put that point 3 / 4 of the way along. The division is
// by a nonzero number, because the two sides differ in sign.
std::vector<Vertex> Cut(std::span<const Vertex> polygon, const Vec4& plane) {
    std::vector<Vertex> kept;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vertex& from = polygon[i];
        const Vertex& to = polygon[(i + 1) % polygon.size()];
        const float fromSide = Side(plane, from);
        const float toSide = Side(plane, to);
        if (fromSide >= 0) kept.push_back(from);
        if ((fromSide >= 0) != (toSide >= 0)) kept.push_back(Between(from, to, fromSide / (fromSide - toSide)));
    }
    return kept;
}

/// The four cuts across one axis of a nine-slice, in the rectangle and in the texture.
struct SliceCuts {
    std::array<float, 4> position;
    std::array<float, 4> uv;
};

// `borders` are lengths in the rectangle and `borderShares` parts of the sprite. Start 0, length
// 100 and borders 10 and 20 give cuts at 0, 10, 80 and 100.
SliceCuts CutAxis(float start, float length, float uvStart, float uvLength, Vec2 borderShares, Vec2 borders) {
    return {
        {start, start + borders.x, start + length - borders.y, start + length},
        {uvStart, uvStart + uvLength * borderShares.x, uvStart + uvLength * (1 - borderShares.y), uvStart + uvLength}};
}

} // namespace

// The layer is not reset, since UseSprite sets it before it is read.
void DrawList::Clear() {
    vertices.clear();
    indices.clear();
    batches.clear();
    clipPlanes.clear();
    masks.clear();
    firstOpenBatch = 0;
    transform = Mat4(1);
    stencil = Stencil::Test;
    maskDepth = 0;
    grey = 0;
    additive = false;
}

void DrawList::SetGrey(float amount) {
    grey = static_cast<uint8_t>(std::clamp(amount, 0.0f, 1.0f) * 255);
}

void DrawList::AddQuad(const Sprite& sprite, const Rect& rect, const Color& color, const Rect& uv) {
    const Rect region = UseSprite(sprite);
    // `uv` is a part of the sprite, which is mapped here into the sprite's own region of its
    // texture.
    const Vec2 corner = PointIn(region, {uv.x, uv.y});
    AddRect(rect, {corner.x, corner.y, region.width * uv.width, region.height * uv.height}, Paint(color));
}

void DrawList::AddQuad(const Sprite& sprite, const Vec3& center, const Vec3& halfRight, const Vec3& halfUp,
                       const Color& color) {
    const Rect region = UseSprite(sprite);
    const Vertex paint = Paint(color);
    const Vertex corners[] = {Placed(paint, center - halfRight - halfUp, PointIn(region, {0, 0})),
                              Placed(paint, center - halfRight + halfUp, PointIn(region, {0, 1})),
                              Placed(paint, center + halfRight + halfUp, PointIn(region, {1, 1})),
                              Placed(paint, center + halfRight - halfUp, PointIn(region, {1, 0}))};
    AddPolygon(corners);
}

void DrawList::AddSliced(const Sprite& sprite, const Rect& rect, const Color& color, float borderScale) {
    const SliceBorders borders = sprite.Borders();
    if (!borders.Any()) return AddQuad(sprite, rect, color);
    if (rect.width <= 0 || rect.height <= 0) return;

    const Vec2 across(borders.left, borders.right);
    const Vec2 along(borders.bottom, borders.top);
    float scale = borderScale;
    // Borders of 30 and 30 in a width of 40 scale by 40 / 60, leaving 20 each and no middle. The
    // smaller scale of the two axes applies to both, so corners keep their shape.
    if (across.x + across.y > 0) scale = std::min(scale, rect.width / (across.x + across.y));
    if (along.x + along.y > 0) scale = std::min(scale, rect.height / (along.x + along.y));

    const Rect region = UseSprite(sprite);
    const Vec2 size = sprite.Size();
    // The texture cuts use the unscaled borders, so shrinking squeezes the whole border into less
    // room instead of cropping it.
    const SliceCuts x = CutAxis(rect.x, rect.width, region.x, region.width, across / size.x, across * scale);
    const SliceCuts y = CutAxis(rect.y, rect.height, region.y, region.height, along / size.y, along * scale);
    const Vertex paint = Paint(color);
    for (size_t row = 0; row < 3; ++row) {
        for (size_t column = 0; column < 3; ++column) {
            const Rect cell{x.position[column], y.position[row], x.position[column + 1] - x.position[column],
                            y.position[row + 1] - y.position[row]};
            // Missing borders and a middle squeezed to nothing leave cells without area.
            if (cell.width <= 0 || cell.height <= 0) continue;
            AddRect(cell, {x.uv[column], y.uv[row], x.uv[column + 1] - x.uv[column], y.uv[row + 1] - y.uv[row]}, paint);
        }
    }
}

template <class Corner>
void DrawList::AddIndexed(const Sprite& sprite, std::span<const Corner> corners, std::span<const uint16_t> triangles,
                          const Color& tint) {
    const Rect region = UseSprite(sprite);
    std::vector<Vertex> placed;
    placed.reserve(corners.size());
    for (const Corner& corner : corners)
        placed.push_back(Placed(Paint(corner.color * tint), InSpace(corner.position), PointIn(region, corner.uv)));

    // Triangles share their corners, unless each is to be cut on its own.
    const bool shared = clipPlanes.empty();
    const size_t first = vertices.size();
    if (shared) vertices.insert(vertices.end(), placed.begin(), placed.end());
    // One or two indices left over at the end are ignored.
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const auto [a, b, c] = std::array{triangles[i], triangles[i + 1], triangles[i + 2]};
        // A triangle that names a corner beyond the list is skipped; the others are still drawn.
        if (std::max({a, b, c}) >= corners.size()) continue;
        if (shared)
            AddTriangle(first + a, first + b, first + c);
        else
            AddPolygon(std::array{placed[a], placed[b], placed[c]});
    }
}

void DrawList::AddTriangles(const Sprite& sprite, std::span<const Vertex2D> corners,
                            std::span<const uint16_t> triangles) {
    AddIndexed(sprite, corners, triangles, {1, 1, 1, 1});
}

void DrawList::AddTriangles(const Sprite& sprite, std::span<const Vertex3D> corners,
                            std::span<const uint16_t> triangles, const Color& tint) {
    AddIndexed(sprite, corners, triangles, tint);
}

void DrawList::AddGlyph(const Sprite& glyph, const Rect& rect, const GlyphStyle& style) {
    // UseSprite would paint an empty sprite as a white box, so a glyph without a picture must stop
    // here.
    if (!glyph) return;
    const Rect region = UseSprite(glyph);
    Vertex paint = Paint(style.color);
    paint.outlineColor = style.outlineWidth > 0 ? Premultiplied(style.outlineColor, additive) : Pixel{};
    paint.style = Pixel::From({style.edge, style.outlineWidth, style.softness, 0});
    // An all-zero style means a picture, so the edge is kept at 1 or more to mark a glyph.
    paint.style.r = std::max<uint8_t>(paint.style.r, 1);
    paint.style.a = grey;
    AddRect(rect, region, paint);
}

// Builds four planes facing inwards: two through the low corner and two, reversed, through the
// high one. With no transform, x from 10 to 40 gives x - 10 >= 0 and 40 - x >= 0. They are already
// in output space, so a later SetTransform does not move them.
void DrawList::PushClip(const Rect& rect) {
    const Vec3 low = transform * Vec4(rect.x, rect.y, 0, 1);
    const Vec3 high = transform * Vec4(rect.x + rect.width, rect.y + rect.height, 0, 1);
    const Vec3 right = transform[0];
    const Vec3 up = transform[1];
    const Vec3 facing = glm::cross(right, up);
    if (glm::dot(facing, facing) == 0) {
        // The transform has flattened the rectangle to no area. These planes give -1 for every
        // point, so everything is clipped away.
        clipPlanes.insert(clipPlanes.end(), kPlanesPerClip, Vec4(0, 0, 0, -1));
        return;
    }
    // Each normal is square to one edge of the rectangle, so the planes also follow a rotated or
    // skewed transform.
    for (const Vec3& inward : {glm::cross(up, facing), glm::cross(facing, right)}) {
        clipPlanes.emplace_back(inward, -glm::dot(inward, low));
        clipPlanes.emplace_back(-inward, glm::dot(inward, high));
    }
}

void DrawList::PopClip() {
    if (!clipPlanes.empty()) clipPlanes.resize(clipPlanes.size() - kPlanesPerClip);
}

void DrawList::BeginMask() {
    // Keeps the mask's shapes out of earlier batches, as PopMask repeats whole batches.
    firstOpenBatch = batches.size();
    masks.push_back({batches.size(), batches.size()});
    stencil = Stencil::Raise;
}

void DrawList::EndMask() {
    if (stencil != Stencil::Raise) return;
    masks.back().endBatch = batches.size();
    stencil = Stencil::Test;
    // Shapes are raised at the old depth and what follows is tested at the new one: the outermost
    // mask raises at 0 and its contents test at 1.
    ++maskDepth;
}

// Takes the mask away by repeating its batches with the stencil lowered. The copies point at the
// same indices, so no geometry is added. A mask that was never ended is ended first.
void DrawList::PopMask() {
    if (masks.empty()) return;
    EndMask();
    for (size_t i = masks.back().firstBatch; i < masks.back().endBatch; ++i) {
        // Copied out first, because push_back may move the batches.
        Batch undo = batches[i];
        undo.stencil = Stencil::Lower;
        undo.maskDepth = maskDepth;
        batches.push_back(std::move(undo));
    }
    masks.pop_back();
    --maskDepth;
    firstOpenBatch = batches.size();
}

// Makes the last batch one that can take this sprite, and returns the sprite's region in the
// texture.
Rect DrawList::UseSprite(const Sprite& sprite) {
    SpriteSource& source = *(sprite ? sprite : White()).Source();
    const AtlasRegion& region = source.Region();
    layer = static_cast<float>(region.layer);
    const auto continues = [&](const Batch& batch) {
        return batch.texture == region.texture && batch.stencil == stencil && batch.maskDepth == maskDepth;
    };
    // A batch is left empty when all its triangles were clipped. Dropping it may let the one
    // before continue.
    if (batches.size() > firstOpenBatch && batches.back().indexCount == 0) batches.pop_back();
    if (batches.size() <= firstOpenBatch || !continues(batches.back()))
        batches.push_back({region.texture, stencil, maskDepth, static_cast<uint32_t>(indices.size()), 0});
    return region.uv;
}

Vertex DrawList::Paint(const Color& color) const {
    return {Vec3(0), Vec2(0), layer, Premultiplied(color, additive), {}, {0, 0, 0, grey}};
}

Vertex DrawList::Placed(Vertex paint, const Vec3& position, Vec2 uv) const {
    paint.position = transform * Vec4(position, 1);
    paint.uv = uv;
    return paint;
}

void DrawList::AddRect(const Rect& rect, const Rect& uv, Vertex paint) {
    const auto corner = [&](Vec2 share) { return Placed(paint, InSpace(PointIn(rect, share)), PointIn(uv, share)); };
    const Vertex corners[] = {corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0})};
    AddPolygon(corners);
}

// The corners must form a convex polygon, which stays convex through every cut. Planes that leave
// it whole cost no copy, and one with all corners outside ends the work.
void DrawList::AddPolygon(std::span<const Vertex> corners) {
    std::vector<Vertex> remainder;
    for (const Vec4& plane : clipPlanes) {
        const auto outside = std::ranges::count_if(corners, [&](const Vertex& v) { return Side(plane, v) < 0; });
        if (outside == std::ssize(corners)) return;
        if (outside == 0) continue;
        remainder = Cut(corners, plane);
        // The span must follow the new vector, as the assignment has let go of the storage it may
        // have pointed into.
        corners = remainder;
    }
    AddFan(corners);
}

// Four corners give the triangles 0, 1, 2 and 0, 2, 3.
void DrawList::AddFan(std::span<const Vertex> corners) {
    const auto first = static_cast<uint32_t>(vertices.size());
    vertices.insert(vertices.end(), corners.begin(), corners.end());
    for (uint32_t i = 2; i < corners.size(); ++i)
        AddTriangle(first, first + i - 1, first + i);
}

// Counts towards the last batch, so UseSprite must have run since the list was cleared. Indices
// are only appended, which keeps each batch one unbroken run.
void DrawList::AddTriangle(size_t a, size_t b, size_t c) {
    for (size_t corner : {a, b, c})
        indices.push_back(static_cast<uint32_t>(corner));
    batches.back().indexCount += 3;
}

} // namespace engine
