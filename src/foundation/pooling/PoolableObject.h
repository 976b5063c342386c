#pragma once

#include "foundation/Prelude.h"

namespace foundation {

class ObjectPool;

/// Sits on a pooled template's root. It knows its pool, turns its colliders off while it is parked, and gives them
/// their authored state back whenever it is enabled.
class PoolableObject : public Component {
public:
    Ref<ObjectPool> pool;

    /// The normal way for a pooled object to return itself.
    void BackToPool();
    void PrepareForPooling();

    void OnCreated() override;
    void OnEnabled() override;

private:
    struct ColliderState {
        Ref<Component> collider;
        bool enabled;
    };

    bool _isPooled = true;
    std::vector<ColliderState> _colliders;
};

} // namespace foundation
