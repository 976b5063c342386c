#pragma once

#include "engine/core/Math.h"

#include <vector>

/// The geometry of the shapes that models are made of.
namespace engine::shapes {

/// A flat convex polygon, clockwise as seen from outside.
struct Face {
    std::vector<Vec3> corners;
    /// Which of the shape's strips it lies on, counted from the bottom; caps belong to the strip they close.
    int band = 0;
};

using Faces = std::vector<Face>;

/// Turns (radius, height) points about the y axis, with a flat side towards +z. Open ends are capped unless the
/// profile ends where it began.
Faces Lathe(std::vector<Vec2> profile, int sides, bool capped = true);
/// Centred on the origin; `taper` scales its top against its bottom.
Faces Box(const Vec3& size, float bevel, Vec2 taper);
/// An outline in the x-y plane, which may be concave, made `depth` thick about z = 0.
Faces Extrude(std::vector<Vec2> outline, float depth, float bevel);
/// A disc or ring on the x-z plane that is seen from above only.
Faces Disc(float radius, float innerRadius, int sides);

/// The profile of an arc about `center`, from one angle to another in degrees; 0 points outward and 90 up.
std::vector<Vec2> Arc(Vec2 center, float radius, float fromDegrees, float toDegrees, int steps);

} // namespace engine::shapes
