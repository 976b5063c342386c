#include "engine/render/world/BarRenderer.h"

#include "engine/render/world/WorldPass.h"
#include "engine/scene/Registry.h"

namespace engine {
namespace {

constexpr Color kInk{0.106f, 0.129f, 0.251f, 1};
/// These are shares of the bar's height.
constexpr float kOutline = 0.2f;
constexpr float kSecondBarHeight = 0.75f;
constexpr float kDigitHeight = 1.9f;
constexpr float kDigitAdvance = 0.95f;
/// "fx/digits" is a row of square cells, 0 to 9.
constexpr float kDigitCell = 0.1f;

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
    DrawList& list = pass.Flat(Order());
    list.SetTransform(billboard ? pass.GetView().Facing(place.Position(), scale) : place.LocalToWorld());

    const Rect bar = Rect::FromCorners(-size / 2.0f, size / 2.0f);
    if (showSecondFill) {
        const float height = size.y * kSecondBarHeight;
        DrawBar(list, {bar.x, bar.y - height + size.y * kOutline, bar.width, height}, secondFill, secondFillColor);
    }
    DrawBar(list, bar, fill, fillColor);
    if (number > 0) DrawNumber(list);
}

void BarRenderer::DrawBar(DrawList& list, const Rect& rect, float amount, const Color& barColor) const {
    AddPill(list, rect, kInk * color);
    if (amount <= 0) return;
    const float outline = size.y * kOutline;
    Rect inner = Rect::FromCorners(rect.Min() + outline, rect.Max() - outline);
    inner.width *= Clamp01(amount);
    AddPill(list, inner, barColor * color);
}

void BarRenderer::DrawNumber(DrawList& list) const {
    static const Sprite digits("fx/digits");
    const float cell = size.y * kDigitHeight;
    float middle = -size.x / 2 - size.y * kDigitAdvance / 2;
    for (int rest = number; rest > 0; rest /= 10) {
        const Rect uv{static_cast<float>(rest % 10) * kDigitCell, 0, kDigitCell, 1};
        list.AddQuad(digits, {middle - cell / 2, -cell / 2, cell, cell}, color, uv);
        middle -= size.y * kDigitAdvance;
    }
}

} // namespace engine
