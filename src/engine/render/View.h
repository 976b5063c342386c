#pragma once

#include "engine/core/Color.h"
#include "engine/core/Math.h"

#include <optional>

namespace engine {

/// An orthographic look at the world, and the light that goes with it.
struct View {
    /// The shade is the colour of the side that the sun misses. Both multiply a surface's own.
    static constexpr Color kSunlight{1.06f, 1.03f, 0.96f, 1};
    static constexpr Color kShade{0.58f, 0.61f, 0.80f, 1};

    Vec3 position{0};
    Vec3 right = kRight;
    Vec3 up = kUp;
    Vec3 forward = kForward;
    Vec2 halfSize{1};
    /// The part of its height that is drawn, from 0 at the bottom to 1. A sky still takes its place in the whole.
    Vec2 rows{0, 1};
    float nearClip = 0;
    float farClip = 1;
    Color lightColor = kSunlight;
    Color shadeColor = kShade;
    /// The way that the sunlight travels.
    std::optional<Vec3> lightDirection = {};
    /// How far blob shadows fall away from the sun, as a share of their radius.
    float shadowShift = 0.3f;

    void SetRotation(const Quat& rotation);
    /// Across, up and ahead of the viewer, in world units.
    Vec3 ToViewSpace(const Vec3& point) const;
    Vec3 ToWorld(const Vec3& viewPoint) const;
    Mat4 ViewProjection() const;
    /// Places a flat thing at a point with its x-y plane square to the viewer.
    Mat4 Facing(const Vec3& point, Vec2 scale) const;
    bool Sees(const Vec3& center, float radius) const;
    Vec2 MiddleOfRows() const { return {0, (rows.x + rows.y - 1) * halfSize.y}; }
    Vec2 HalfSizeOfRows() const { return {halfSize.x, (rows.y - rows.x) * halfSize.y}; }
    /// Unless a direction is given, the sun stands over the viewer's left shoulder. It never sinks to the horizon.
    Vec3 ToLight() const;
};

} // namespace engine
