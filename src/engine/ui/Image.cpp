/*
 * Paints a sprite in up to three passes: the picture itself, additive light for glow and shine,
 * and an overlay. They share PaintPicture, which chooses between a radial fan, a sliced sprite and
 * a plain quad, so fill and mirroring apply alike to them all. Paint sets the blend mode before
 * each pass and leaves it non-additive, and the clips pushed on the way are popped again.
 */
#include "engine/ui/Image.h"

#include "engine/render/DrawList.h"
#include "engine/scene/Registry.h"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {

REGISTER_COMPONENT(Image)
REGISTER_COMPONENT(Icon)
REGISTER_COMPONENT(Backdrop)

namespace {

constexpr float kShineSlantDegrees = -20;
constexpr float kShineWidth = 0.3f;
constexpr int kShineLayers = 6;

bool IsRadial(ImageFill fill) {
    return fill == ImageFill::Clockwise || fill == ImageFill::CounterClockwise;
}

// Meant for the four straight fills only; callers handle None and the radial ones first, as those
// would lose height here. A quarter from the right of a 200 wide rectangle moves x by 150 and
// leaves a width of 50.
Rect FilledPart(Rect rect, ImageFill fill, float amount) {
    if (fill == ImageFill::FromRight) rect.x += rect.width * (1 - amount);
    if (fill == ImageFill::FromTop) rect.y += rect.height * (1 - amount);
    (fill == ImageFill::FromLeft || fill == ImageFill::FromRight ? rect.width : rect.height) *= amount;
    return rect;
}

/// A fan from the middle out to the rectangle's edge, which turns at each corner and side that it passes.
void AddSector(DrawList& list, const Sprite& sprite, const Rect& rect, const Color& color, float turns) {
    constexpr float kEighths = 8;
    std::vector<Vertex2D> corners{{rect.Center(), Vec2(0.5f), color}};
    std::vector<uint16_t> triangles;
    const int steps = CeilToInt(std::abs(turns) * kEighths);
    for (int step = 0; step <= steps; ++step) {
        // The last step is cut to the exact amount: 0.3 turns take three steps, at 0.125, 0.25 and
        // 0.3. Angle 0 points up and positive angles run clockwise.
        const float angle = std::copysign(std::min(float(step) / kEighths, std::abs(turns)), turns) * 2 * kPi;
        const Vec2 direction(std::sin(angle), std::cos(angle));
        // Dividing by the larger component pushes the point out to the edge of the square. One
        // eighth of a turn gives uv (1, 1), a corner, so straight triangle sides follow the
        // outline.
        const Vec2 uv = 0.5f + 0.5f * direction / std::max(std::abs(direction.x), std::abs(direction.y));
        corners.push_back({rect.Min() + uv * rect.Size(), uv, color});
        // Vertex 0 is the middle, so the point of this step has index step + 1. The first step has
        // no earlier point to join.
        if (step > 0) triangles.insert(triangles.end(), {0, uint16_t(step), uint16_t(step + 1)});
    }
    list.AddTriangles(sprite, corners, triangles);
}

} // namespace

Icon::Icon() {
    SetPreserveAspect(true);
    SetRaycastTarget(false);
}

void Image::SetShine(float location, float strength) {
    shineLocation = location;
    shineStrength = strength;
}

float Image::PreferredSize(Axis axis) {
    return sprite ? sprite.Size()[axis] : 0;
}

Rect Image::PictureRect() const {
    const Rect& rect = GetRectTransform().GetRect();
    if (!preserveAspect || !sprite) return rect;
    const Vec2 natural = glm::max(sprite.Size(), Vec2(1));
    // The smaller ratio fits the whole sprite: 100 x 50 in a 200 x 200 rectangle becomes 200 x
    // 100, centred.
    const Vec2 size = natural * std::min(rect.width / natural.x, rect.height / natural.y);
    return Rect::FromCorners(rect.Center() - size / 2.0f, rect.Center() + size / 2.0f);
}

ImageFill Image::EffectiveFill() const {
    // A full image needs no cutting, so it takes the plain path even if its fill is radial.
    if (fillAmount >= 1) return ImageFill::None;
    if (!GetRectTransform().IsMirrored()) return fill;
    if (fill == ImageFill::FromLeft) return ImageFill::FromRight;
    return fill == ImageFill::FromRight ? ImageFill::FromLeft : fill;
}

void Image::PaintPicture(DrawList& list, const Sprite& picture, const Rect& rect, const Color& paint) const {
    const ImageFill filling = EffectiveFill();
    if (IsRadial(filling)) {
        return AddSector(list, picture, rect, paint, filling == ImageFill::Clockwise ? fillAmount : -fillAmount);
    }
    if (picture && picture.Borders().Any()) {
        if (filling == ImageFill::None) return list.AddSliced(picture, rect, paint, borderScale);
        // A bar keeps its rounded end, and is cut off once it would be shorter than it is thick.
        const bool sideways = filling == ImageFill::FromLeft || filling == ImageFill::FromRight;
        // A bar of 200 x 20 gives 0.1. Filled to 0.04, it is still sliced at a width of 20, and
        // the clip shows 8 of that.
        const float shortest = Clamp01(sideways ? rect.height / rect.width : rect.width / rect.height);
        list.PushClip(FilledPart(rect, filling, fillAmount));
        list.AddSliced(picture, FilledPart(rect, filling, std::max(fillAmount, shortest)), paint, borderScale);
        return list.PopClip();
    }
    Rect uv = uvRect;
    // A negative width reads the picture from its right edge. FilledPart still works on it: a
    // quarter from the left then covers 1 to 0.75.
    if (flipsWhenMirrored && GetRectTransform().IsMirrored()) uv = {uv.x + uv.width, uv.y, -uv.width, uv.height};
    if (filling == ImageFill::None) return list.AddQuad(picture, rect, paint, uv);
    // Rectangle and uv are cut by the same share, so the picture is cropped rather than squeezed.
    list.AddQuad(picture, FilledPart(rect, filling, fillAmount), paint, FilledPart(uv, filling, fillAmount));
}

void Image::PaintLight(DrawList& list, const Rect& rect, float alpha) const {
    if (glow > 0) PaintPicture(list, sprite, rect, PaintColor(alpha * Clamp01(glow)));
    if (shineStrength <= 0) return;
    const Mat4 transform = list.CurrentTransform();
    const float reach = glm::length(rect.Size());
    const float band = reach * kShineWidth;
    // At 0 and 1 the band lies just beyond the diagonal's ends. For 300 x 400 the reach is 500 and
    // the band 150, so the centre runs from -325 to 325.
    const float center = Lerp(-reach / 2 - band / 2, reach / 2 + band / 2, shineLocation);
    const Mat4 slanted =
        glm::rotate(glm::translate(transform, Vec3(rect.Center(), 0)), kShineSlantDegrees * kDegToRad, kForward);
    // All the layers overlap in the middle and add up to the full strength there, while the
    // outermost strip gets a single share.
    const float strength = Clamp01(shineStrength) / kShineLayers;
    // Ever wider layers, so that the band has soft edges.
    for (int layer = 1; layer <= kShineLayers; ++layer) {
        const float width = band * static_cast<float>(layer) / kShineLayers;
        list.SetTransform(slanted);
        list.PushClip({center - width / 2, -reach, width, 2 * reach});
        // Only the clip is slanted. The picture is drawn with the original transform, so that the
        // light lies exactly on it.
        list.SetTransform(transform);
        PaintPicture(list, sprite, rect, Color::White().WithAlpha(alpha * Alpha() * strength));
        list.PopClip();
    }
}

void Image::Paint(DrawList& list, float alpha) {
    const Rect rect = PictureRect();
    // A fill of zero leaves out the light and the overlay too.
    if (rect.width <= 0 || rect.height <= 0 || (fill != ImageFill::None && fillAmount <= 0)) return;
    list.SetAdditive(additive);
    if (Alpha() > 0) PaintPicture(list, sprite, rect, PaintColor(alpha));
    list.SetAdditive(true);
    PaintLight(list, rect, alpha);
    list.SetAdditive(false);
    // The overlay takes the tint but not the image's own colour, and fades along with the image.
    if (overlay) PaintPicture(list, overlay, rect, Tint().WithAlpha(PaintColor(alpha).a));
}

} // namespace engine
