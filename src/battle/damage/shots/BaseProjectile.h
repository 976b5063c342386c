#pragma once

#include "battle/damage/shots/BaseProjectileData.h"
#include "data/enums/DeckItemTypes.h"

namespace data {
struct ProjectileData;
}

namespace foundation {
class PoolableObject;
}

namespace battle {

/// A shot. Its launcher takes it from a pool, calls `Init` and then `Action`; from there it flies by itself and goes
/// back to its pool when it is done.
class BaseProjectile : public Component {
public:
    virtual void Init(const BaseProjectileData& /*data*/) {}
    virtual void Action() {}
    /// Finishes the flight.
    virtual void OnEnd() {}
    /// Receives its type's design record, which may be null, on leaving the pool.
    virtual void initializeFundementals(const ProjectileData* /*data*/) {}

    /// Whether that object is an active, living killable. In flight, ask a `ShotTarget`, which looks nothing up.
    static bool TargetAvailable(Ref<Transform> target);

    data::ProjectileType ProjectileType() const { return projectileType; }
    Ref<SceneObject> Vfx() const { return vfx; }

    void OnBound() override;

protected:
    void ShowVfx(bool shown);
    /// Plays `impactEffect` where the shot is.
    void PlayImpact() const;
    /// Looks along the offset, unless it is zero.
    void Face(Vec3 offset);
    bool IsPooled() const { return static_cast<bool>(poolableObject); }
    /// Does nothing for a shot that is part of its owner.
    void ReturnToPool();

private:
    data::ProjectileType projectileType = data::ProjectileType::None;
    OptionalRef<SceneObject> vfx;
    /// See `ImpactEffects`.
    Prefab impactEffect;
    FIELDS(projectileType, vfx, impactEffect)

    Ref<PoolableObject> poolableObject;
};

} // namespace battle
