#include "foundation/pooling/PoolableObject.h"

#include "engine/physics/Collider.h"
#include "foundation/pooling/ObjectPool.h"

namespace foundation {

REGISTER_COMPONENT(PoolableObject)

void PoolableObject::OnCreated() {
    for (const Ref<Collider>& collider : GetComponentsInChildren<Collider>(true))
        colliders.push_back({collider, collider->IsEnabled()});
}

void PoolableObject::OnEnabled() {
    isPooled = false;
    for (const ColliderState& state : colliders) {
        if (state.collider) state.collider->SetEnabled(state.enabled);
    }
}

void PoolableObject::BackToPool() {
    if (isPooled) {
        Log::Warning("[PoolableObject] " + Owner()->Name() + " is already pooled - ignoring duplicate return");
        return;
    }
    if (!pool || !IsActive()) return;
    isPooled = true;
    pool->BackToPool(Owner());
}

void PoolableObject::PrepareForPooling() {
    for (const ColliderState& state : colliders) {
        if (state.collider) state.collider->SetEnabled(false);
    }
}

} // namespace foundation
