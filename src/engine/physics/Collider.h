#pragma once

#include "engine/physics/Shape.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A shape that physics queries find, on its object's layer, while it is active and enabled. Nothing collides by
/// itself.
class Collider : public Component, private PoseWatcher {
public:
    /// A collider with its shape at hand, so that a query walks one flat list and visits only those that have moved.
    struct Listed {
        const Shape& WorldShape() {
            if (std::exchange(stale, false)) shape = collider->WorldShape();
            return shape;
        }

        Collider* collider = nullptr;
        Shape shape;
        bool stale = true;
    };

    /// The enabled colliders of one layer, in no particular order.
    static std::vector<Listed>& OnLayer(Layer layer);

    Vec3 Center() const { return center; }
    Shape WorldShape() const;
    Vec3 ClosestPoint(Vec3 point) const { return WorldShape().ClosestPoint(point); }

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual Shape MakeShape(Vec3 worldCenter, const Transform& transform) const = 0;
    void OnPoseChanged() override;

private:
    void OnLayerChanged() override;
    void Enlist();
    void Delist();

    Vec3 center;
    FIELDS(center)

    std::optional<Layer> listedLayer;
    size_t listedAt = 0;
};

class BoxCollider : public Collider {
public:
    Vec3 Size() const { return size; }
    void SetSize(Vec3 value);

private:
    Shape MakeShape(Vec3 worldCenter, const Transform& transform) const override;

    Vec3 size{1};
    FIELDS(size)
};

class SphereCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float value);

private:
    Shape MakeShape(Vec3 worldCenter, const Transform& transform) const override;

    float radius = 0.5f;
    FIELDS(radius)
};

} // namespace engine
