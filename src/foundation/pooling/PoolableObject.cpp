/*
 * Records the enabled state of the colliders at creation, switches them off on return and restores
 * the recorded states on enabling. _isPooled starts true and is cleared by OnEnabled, so one
 * activation allows one return through BackToPool.
 */
#include "foundation/pooling/PoolableObject.h"

#include "engine/physics/Collider.h"
#include "foundation/pooling/ObjectPool.h"

namespace foundation {

REGISTER_COMPONENT(PoolableObject)

void PoolableObject::OnCreated() {
    for (const Ref<Collider>& collider : GetComponentsInChildren<Collider>(true))
        _colliders.push_back({collider, collider->IsEnabled()});
}

void PoolableObject::OnEnabled() {
    _isPooled = false;
    for (const ColliderState& state : _colliders) {
        if (state.collider) state.collider->SetEnabled(state.enabled);
    }
}

void PoolableObject::BackToPool() {
    if (_isPooled) {
        Log::Warning("[PoolableObject] " + Owner()->Name() + " is already pooled - ignoring duplicate return");
        return;
    }
    if (!pool || !IsActive()) return;
    // Set before the pool is called, so that a repeated call during parking is already seen as a
    // duplicate.
    _isPooled = true;
    pool->BackToPool(Owner());
}

void PoolableObject::PrepareForPooling() {
    for (const ColliderState& state : _colliders) {
        if (state.collider) state.collider->SetEnabled(false);
    }
}

} // namespace foundation
