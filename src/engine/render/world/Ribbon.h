#pragma once

#include "engine/core/Color.h"
#include "engine/core/Math.h"

#include <span>

namespace engine {

class DrawList;
class Sprite;

struct RibbonPoint {
    Vec3 position;
    float width;
    Color color;
};

/// Draws a strip through the points that lies square to `facing`, with the sprite's width stretched along it.
void AddRibbon(DrawList& list, const Sprite& sprite, std::span<const RibbonPoint> points, const Vec3& facing);

} // namespace engine
