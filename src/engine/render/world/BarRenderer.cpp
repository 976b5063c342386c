#include "engine/render/world/BarRenderer.h"

#include "engine/core/Localization.h"
#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

namespace engine {
namespace {

constexpr Color kInk{0.106f, 0.129f, 0.251f, 1};
constexpr Color kTrack{0.16f, 0.19f, 0.36f, 1};
/// These are shares of the bar's height.
constexpr float kOutline = 0.2f;
constexpr float kSecondBarHeight = 0.75f;
constexpr float kDigitHeight = 1.75f;
constexpr float kDigitAdvance = 0.8f;
/// "fx/digits" is a row of square cells, 0 to 9.
constexpr float kDigitCell = 0.1f;
/// The room that a bar wants, in its own sizes, and the shares of it between which a crowded bar fades out.
const Vec2 kRoom{1.7f, 1.5f};
constexpr float kCrowded = 0.2f;
constexpr float kCrowdedOut = 0.3f;
/// Of two equal numbers that are nearer than this, in world units, one is left out.
constexpr float kNumberSpacing = 1;

const Sprite& Digits() {
    static const Sprite latin("fx/digits");
    static const Sprite persian("fx/digits_persian");
    return Localization::CurrentScript().persianNumbers ? persian : latin;
}

/// In a huddle the bars that come first keep their place. Returns the opacity that is left for this one.
float MakeRoom(WorldPass& pass, const Vec3& position, Vec2 size) {
    const Vec2 middle = pass.GetView().ToViewSpace(position);
    const Rect room = Rect::FromCorners(middle - size * kRoom / 2.0f, middle + size * kRoom / 2.0f);
    const float opacity = 1 - InverseLerp(kCrowded, kCrowdedOut, pass.ClaimedShare(room));
    if (opacity > 0) pass.Claim(room);
    return opacity;
}

void AddPill(DrawList& list, const Rect& rect, const Color& color) {
    static const Sprite pill("fx/bar");
    list.AddSliced(pill, rect, color, rect.height / pill.Size().y);
}

} // namespace

REGISTER_COMPONENT(BarRenderer)

BarRenderer::BarRenderer() {
    onTop = true;
}

void BarRenderer::Draw(WorldPass& pass) const {
    const Transform& place = *GetTransform();
    const Vec2 scale = place.WorldScale();
    if (!pass.GetView().Sees(place.Position(), size.x * scale.x)) return;
    if (fill <= 0) return;
    const Color tint = color.WithAlpha(color.a * MakeRoom(pass, place.Position(), size * scale));
    if (tint.a <= 0) return;
    DrawList& list = pass.Flat(Order());
    list.SetTransform(billboard ? pass.GetView().Facing(place.Position(), scale) : place.LocalToWorld());

    const Rect bar = Rect::FromCorners(-size / 2.0f, size / 2.0f);
    if (showSecondFill) {
        const float height = size.y * kSecondBarHeight;
        DrawBar(list, {bar.x, bar.y - height + size.y * kOutline, bar.width, height}, secondFill, secondFillColor,
                tint);
    }
    DrawBar(list, bar, fill, fillColor, tint);
    if (number > 0 && IsNumberNeeded(pass, place.Position())) DrawNumber(list, tint);
}

bool BarRenderer::IsNumberNeeded(WorldPass& pass, const Vec3& position) const {
    return number == emblemNumber || pass.ClaimNumber(number, pass.GetView().ToViewSpace(position), kNumberSpacing);
}

void BarRenderer::DrawBar(DrawList& list, const Rect& rect, float amount, const Color& barColor,
                          const Color& tint) const {
    AddPill(list, rect, kInk * tint);
    const float outline = size.y * kOutline;
    Rect inner = Rect::FromCorners(rect.Min() + outline, rect.Max() - outline);
    if (amount < 1) AddPill(list, inner, kTrack * tint);
    if (amount <= 0) return;
    inner.width *= Clamp01(amount);
    AddPill(list, inner, barColor * tint);
}

void BarRenderer::DrawNumber(DrawList& list, const Color& tint) const {
    const float cell = size.y * kDigitHeight;
    if (number == emblemNumber) return list.AddQuad(emblem, {-size.x / 2 - cell, -cell / 2, cell, cell}, tint);
    float middle = -size.x / 2 - size.y * kDigitAdvance / 2;
    for (int rest = number; rest > 0; rest /= 10) {
        const Rect uv{static_cast<float>(rest % 10) * kDigitCell, 0, kDigitCell, 1};
        list.AddQuad(Digits(), {middle - cell / 2, -cell / 2, cell, cell}, tint, uv);
        middle -= size.y * kDigitAdvance;
    }
}

} // namespace engine
