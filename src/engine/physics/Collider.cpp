#include "engine/physics/Collider.h"

#include "engine/core/RunState.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(Collider)
REGISTER_COMPONENT(BoxCollider)
REGISTER_COMPONENT(SphereCollider)

namespace {
RunState<std::array<std::vector<Collider*>, 32>> collidersByLayer;

std::vector<Collider*>& ListOf(Layer layer) {
    return collidersByLayer->at(size_t(layer.index));
}
} // namespace

const std::vector<Collider*>& Collider::OnLayer(Layer layer) {
    return ListOf(layer);
}

void Collider::SetCenter(Vec3 value) {
    center = value;
    stale = true;
}

const Shape& Collider::WorldShape() const {
    if (stale || !IsActiveAndEnabled()) {
        const Transform& transform = *GetTransform();
        shape = MakeShape(transform.TransformPoint(center), transform);
        stale = false;
    }
    return shape;
}

void Collider::OnEnabled() {
    stale = true;
    GetTransform()->Watch(this);
    Enlist();
}

void Collider::OnDisabled() {
    GetTransform()->Unwatch(this);
    Delist();
}

void Collider::OnLayerChanged() {
    Delist();
    Enlist();
}

void Collider::Enlist() {
    listedLayer = Owner()->GetLayer();
    listedAt = ListOf(listedLayer).size();
    ListOf(listedLayer).push_back(this);
}

void Collider::Delist() {
    std::vector<Collider*>& list = ListOf(listedLayer);
    list[listedAt] = list.back();
    list[listedAt]->listedAt = listedAt;
    list.pop_back();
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
    return Shape::Sphere(worldCenter, radius * std::max({scale.x, scale.y, scale.z}));
}

} // namespace engine
