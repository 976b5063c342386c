#pragma once

#include "battle/damage/shots/BaseProjectile.h"
#include "battle/damage/shots/ShotTarget.h"

namespace battle {

/// A shot that chases one target. It flies at every fixed step from `Action` until it ends.
class HomingShot : public BaseProjectile {
public:
    void Action() override { isFired = true; }
    void OnFixedStep() override;

protected:
    /// Places the shot, ready to be fired.
    void Load(Vec3 start, Ref<Transform> newTarget);
    /// Ends the flight and forgets the target.
    void Land();
    /// Lands, shows the impact and goes back to the pool.
    void Finish();
    virtual void Fly() = 0;

    float MoveStep() const { return speed * Time::kFixedStep; }
    /// A full step, even past the point.
    void StepToward(Vec3 point);
    /// Hurts the target itself, with no hitbox.
    void HitTarget(CalculateDamage::Roll damage, ClassType sourceClass, const DamageSourceInfo& source) const;
    bool IsLoaded() const { return isActive; }

    ShotTarget target;
    float speed = 10;

private:
    FIELDS(speed)

    bool isFired = false;
    bool isActive = false;
};

} // namespace battle
