#pragma once

#include "engine/physics/Shape.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A shape that physics queries find, on its object's layer, while it is active and enabled. Nothing collides by
/// itself.
class Collider : public Component, private PoseWatcher {
public:
    /// The enabled colliders of one layer, in no particular order.
    static const std::vector<Collider*>& OnLayer(Layer layer);

    Vec3 Center() const { return center; }
    void SetCenter(Vec3 value);
    const Shape& WorldShape() const;
    Vec3 ClosestPoint(Vec3 point) const { return WorldShape().ClosestPoint(point); }

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual Shape MakeShape(Vec3 worldCenter, const Transform& transform) const = 0;
    void OnPoseChanged() override { stale = true; }

private:
    void OnLayerChanged() override;
    void Enlist();
    void Delist();

    Vec3 center;
    FIELDS(center)

    mutable Shape shape;
    mutable bool stale = true;
    Layer listedLayer;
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
