/*
 * Keeps enabled colliders in one flat list per layer, where queries find them beside a cached
 * world shape. Enabling adds an entry, disabling removes it, and a layer change does both. A new
 * pose, size or radius only marks the entry stale; the shape is rebuilt when a query next asks for
 * it.
 */
#include "engine/physics/Collider.h"

#include "engine/core/RunState.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(Collider)
REGISTER_COMPONENT(BoxCollider)
REGISTER_COMPONENT(SphereCollider)

namespace {
RunState<std::array<std::vector<Collider::Listed>, 32>> collidersByLayer;
}

std::vector<Collider::Listed>& Collider::OnLayer(Layer layer) {
    return collidersByLayer->at(size_t(layer.index));
}

Shape Collider::WorldShape() const {
    const Transform& transform = *GetTransform();
    return MakeShape(transform.TransformPoint(center), transform);
}

void Collider::OnEnabled() {
    GetTransform()->Watch(this);
    Enlist();
}

void Collider::OnDisabled() {
    GetTransform()->Unwatch(this);
    Delist();
}

void Collider::OnPoseChanged() {
    // A disabled collider can be resized too, and then it has no entry to mark.
    if (listedLayer) OnLayer(*listedLayer)[listedAt].stale = true;
}

void Collider::OnLayerChanged() {
    Delist();
    Enlist();
}

void Collider::Enlist() {
    listedLayer = Owner()->GetLayer();
    listedAt = OnLayer(*listedLayer).size();
    OnLayer(*listedLayer).push_back({this});
}

// Moves the last entry into the gap and tells its collider the new place: removing A from A, B, C
// leaves C, B. It goes by the stored layer, as the object's own may have changed already.
void Collider::Delist() {
    std::vector<Listed>& list = OnLayer(listedLayer.value());
    list[listedAt] = list.back();
    list[listedAt].collider->listedAt = listedAt;
    list.pop_back();
    listedLayer.reset();
}

void BoxCollider::SetSize(Vec3 value) {
    size = value;
    OnPoseChanged();
}

Shape BoxCollider::MakeShape(Vec3 worldCenter, const Transform& transform) const {
    return Shape::Box(worldCenter, size * transform.WorldScale() / 2.0f, transform.Rotation());
}

void SphereCollider::SetRadius(float value) {
    radius = value;
    OnPoseChanged();
}

Shape SphereCollider::MakeShape(Vec3 worldCenter, const Transform& transform) const {
    const Vec3 scale = glm::abs(transform.WorldScale());
    // The largest scale counts: (1, -3, 2) turns radius 0.5 into 1.5.
    return Shape::Sphere(worldCenter, radius * std::max({scale.x, scale.y, scale.z}));
}

} // namespace engine
