#pragma once

#include "engine/core/Fields.h"

namespace engine {

/// Indexes a Vec2.
enum Axis : int { kHorizontal = 0, kVertical = 1 };
inline constexpr Axis kAxes[] = {kHorizontal, kVertical};

ENUM(Alignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

/// (0, 0) for the bottom left, (1, 1) for the top right.
Vec2 FractionsOf(Alignment alignment);

/// Distances inwards from four edges. Written "all", "horizontal vertical" or "left top right bottom".
struct Insets {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;

    Vec2 BottomLeft() const { return {left, bottom}; }
    Vec2 TopRight() const { return {right, top}; }
    Vec2 Total() const { return {left + right, top + bottom}; }
    bool operator==(const Insets&) const = default;
};

/// Anchors and pivot by name: center, top, bottom, left, right, top-left, top-right, bottom-left, bottom-right; fill;
/// and top-, middle-, bottom-, left-, center- and right-stretch, which run along the whole of that edge or middle line.
struct AnchorPreset {
    Vec2 min{0};
    Vec2 max{1};

    Vec2 Pivot() const { return (min + max) / 2.0f; }
};

ENGINE_DECLARE_CODEC(Insets);
ENGINE_DECLARE_CODEC(AnchorPreset);

} // namespace engine
