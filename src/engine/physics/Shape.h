#pragma once

#include "engine/core/Math.h"

#include <algorithm>
#include <optional>

namespace engine {

/// A sphere or an oriented box, in the world.
struct Shape {
    struct Contact {
        float distance = 0;
        Vec3 point;
        Vec3 normal;
    };

    static Shape Sphere(Vec3 center, float radius);
    static Shape Box(Vec3 center, Vec3 halfExtents, Quat rotation);

    /// The point itself when it is inside.
    Vec3 ClosestPoint(Vec3 point) const;
    bool Overlaps(const Shape& other) const;
    /// Whether the spheres around the two touch when `other` is at `place`: the cheap test that rules most pairs out.
    bool IsNear(const Shape& other, Vec3 place) const {
        const float reach = radius + other.radius;
        return SqrDistance(center, place) <= reach * reach;
    }
    bool IsNearWayOf(const Shape& moving, Vec3 direction, float maxDistance) const {
        const float along = glm::dot(center - moving.center, direction);
        return IsNear(moving, moving.center + direction * std::max(std::min(along, maxDistance), 0.0f));
    }
    /// The direction has length 1. A ray that starts inside hits nothing.
    std::optional<Contact> Raycast(const Ray& ray, float maxDistance) const;
    /// Where `moving`, which starts clear of this shape, first touches it.
    std::optional<Contact> Sweep(const Shape& moving, Vec3 direction, float maxDistance) const;

    bool isBox = false;
    Vec3 center;
    /// For a box, of the sphere around it.
    float radius = 0;
    Vec3 halfExtents;
    Quat rotation{1, 0, 0, 0};
};

} // namespace engine
