#pragma once

#include "battle/damage/shots/HomingShot.h"

namespace battle {

class Hitbox;

/// A homing shot whose hitbox hurts the first thing that it touches. That ends it, and so does losing the target.
class ContactShot : public HomingShot {
public:
    void OnEnd() override;

protected:
    void Arm(float damage, float radius, const BaseProjectileData& shooter);
    void Fly() override;
    virtual Vec3 AimPoint(Vec3 targetPosition) const { return targetPosition; }

    Ref<Hitbox> hitbox;

private:
    FIELDS(hitbox)
};

} // namespace battle
