#pragma once

#include "engine/physics/Collider.h"

#include <span>

namespace engine {

struct RaycastHit {
    Ref<Collider> collider;
    Vec3 point;
    Vec3 normal;
    float distance = 0;
};

/// Questions about the colliders as they stand right now. Hits come nearest first, overlaps oldest object first.
/// Directions need not have length 1.
class Physics {
public:
    static constexpr float kFar = 1e5f;

    /// A ray ignores a collider that it starts inside.
    static std::optional<RaycastHit> Raycast(Ray ray, float maxDistance, LayerMask layers);
    static std::vector<RaycastHit> RaycastAll(Ray ray, float maxDistance, LayerMask layers);

    /// Moves a `Shape::Sphere` or `Shape::Box`. What it touches at the start is ignored by `Sweep`, and listed at
    /// distance 0 by `SweepAll`.
    static std::optional<RaycastHit> Sweep(const Shape& shape, Vec3 direction, float maxDistance, LayerMask layers);
    static std::vector<RaycastHit> SweepAll(const Shape& shape, Vec3 direction, float maxDistance, LayerMask layers);

    /// Fills the buffer as far as it goes, and gives the part that is filled.
    static std::span<Ref<Collider>> Overlap(const Shape& shape, LayerMask layers, std::span<Ref<Collider>> buffer);
    static std::vector<Ref<Collider>> Overlap(const Shape& shape, LayerMask layers);
};

} // namespace engine
