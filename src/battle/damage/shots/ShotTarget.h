#pragma once

#include "battle/damage/IKillable.h"

namespace battle {

/// Whom a shot is flying at. It is lost for good once the unit goes back to its pool.
class ShotTarget {
public:
    ShotTarget() = default;
    explicit ShotTarget(Ref<Transform> target)
        : transform(target), killable(target ? target->GetComponentInParent<IKillable>() : Ref<IKillable>()) {}

    /// Still on the field, and alive.
    bool IsAvailable() const { return transform && killable && !killable->IsDead(); }
    /// These are empty once the unit has left the field; it may be dying before that.
    Ref<Transform> GetTransform() const { return transform.Lock(); }
    Ref<IKillable> Killable() const { return transform ? killable : Ref<IKillable>(); }
    Vec3 Position() const { return transform->Position(); }

private:
    ActiveRef<Transform> transform;
    Ref<IKillable> killable;
};

} // namespace battle
