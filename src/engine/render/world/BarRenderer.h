#pragma once

#include "engine/render/Sprite.h"
#include "engine/render/world/WorldRenderer.h"

namespace engine {

class DrawList;

/// A small outlined bar in the world, with an optional thin second bar under it and a number beside it. All bars
/// together are one draw call, over everything else; one that would cover another fades out.
class BarRenderer : public WorldRenderer {
public:
    BarRenderer();
    void Draw(WorldPass& pass) const override;

    Vec2 size{0.56f, 0.15f};
    float fill = 1;
    Color fillColor{0.94f, 0.30f, 0.33f, 1};
    bool showSecondFill = false;
    float secondFill = 0;
    Color secondFillColor{1, 0.78f, 0.18f, 1};
    /// Shown when above 0.
    int number = 0;
    /// Shown in place of one number.
    Sprite emblem;
    int emblemNumber = 0;
    bool billboard = true;
    FIELDS(size, fill, fillColor, showSecondFill, secondFill, secondFillColor, number, emblem, emblemNumber, billboard)

private:
    void DrawBar(DrawList& list, const Rect& rect, float amount, const Color& barColor, const Color& tint) const;
    /// In a crowd, one of two near bars with the same number is enough.
    bool IsNumberNeeded(WorldPass& pass, const Vec3& position) const;
    void DrawNumber(DrawList& list, const Color& tint) const;
};

} // namespace engine
