#pragma once

#include "battle/turrets/composable/WeaponContext.h"

#include <span>

namespace battle {

/// Whom a weapon may shoot in this frame.
struct TargetSet {
    using List = std::span<const Ref<IKillable>>;

    /// A single target is not listed in `All`.
    static TargetSet Single(Ref<IKillable> target) { return {target, {}}; }
    static TargetSet Multiple(List list) { return list.empty() ? TargetSet() : TargetSet{list.front(), list}; }
    bool HasAny() const { return Primary || !All.empty(); }

    Ref<IKillable> Primary;
    /// The provider's own list, good until it is asked again.
    List All;
};

inline bool IsLiving(Ref<IKillable> unit) {
    return unit && !unit->IsDead();
}

/// Decides whom to shoot.
class BaseTargetProvider : public Component {
public:
    virtual void Bind(const WeaponContext& /*context*/) {}
    virtual TargetSet GetTargets(const WeaponContext& context) = 0;
    virtual bool IsTargetValid(const WeaponContext& /*context*/, Ref<IKillable> target) const {
        return IsLiving(target);
    }
    virtual void ClearTarget() {}
};

/// Turns towards the target, and says when the aim is good enough.
class BaseAimController : public Component {
public:
    virtual void Bind(const WeaponContext& /*context*/) {}
    virtual void Tick(const WeaponContext& context, const IKillable& target) = 0;
    virtual bool IsReady(const WeaponContext& /*context*/, const IKillable& /*target*/) const { return true; }
};

/// Decides when a shot may go.
class BaseFireController : public Component {
public:
    virtual void Bind(const WeaponContext& /*context*/) {}
    virtual bool CanFire(const WeaponContext& context) = 0;
    virtual void MarkFired(const WeaponContext& context) = 0;
    virtual void OnNoTargets(const WeaponContext& /*context*/) {}
    virtual void Stop(const WeaponContext& /*context*/) {}
};

/// What a shot does. `Tick` and `Execute` are only called with a living primary target.
class BaseAttackEffect : public Component {
public:
    virtual void Bind(const WeaponContext& /*context*/) {}
    virtual void Execute(const WeaponContext& context, const TargetSet& targets) = 0;
    virtual void Tick(const WeaponContext& /*context*/, const TargetSet& /*targets*/) {}
    virtual void OnNoTargets(const WeaponContext& context) { Stop(context); }
    virtual void Stop(const WeaponContext& /*context*/) {}
};

} // namespace battle
