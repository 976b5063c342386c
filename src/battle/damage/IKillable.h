#pragma once

#include "battle/damage/DamageDto.h"

namespace battle {

class BaseMover;

ENUM(EnemyVfxType, None = 0, Freeze = 1, Ignite = 2, slowed = 3, Sleep = 4)

/// Anything that can be hit: enemies, bosses, the main hall, troops and the wall. It is always a component; hold one
/// beyond a frame as an `ActiveRef<IKillable>`.
class IKillable {
public:
    virtual void TakeDamage(const DamageDto& damage) = 0;
    /// Only enemies show status effects.
    virtual void ApplyVisualEffect(EnemyVfxType /*type*/, float /*duration*/) {}
    virtual void Die() = 0;
    virtual bool IsDead() const = 0;
    /// Implement it as `return Component::GetTransform();`.
    virtual Ref<Transform> GetTransform() const = 0;
    virtual ClassType GetClassType() const = 0;
    /// Empty for a unit that walks no path.
    virtual Ref<BaseMover> GetActiveMover() const { return {}; }
    /// The hall and its helpers stand beyond the road, so attackers measure their way to the path's end instead.
    virtual bool IsMainHall() const { return false; }
    virtual bool IsBoss() const { return false; }

protected:
    ~IKillable() = default;
};

class IStunnable {
public:
    virtual void Stun(float duration, float damage) = 0;

protected:
    ~IStunnable() = default;
};

class IKnockBackable {
public:
    /// `position` is where the push comes from.
    virtual void KnockBack(Vec3 position, float duration, float pushForce) = 0;

protected:
    ~IKnockBackable() = default;
};

} // namespace battle
