#pragma once

#include "battle/damage/shots/HomingShot.h"

namespace battle {

/// An arrow. It keeps the rotation that its launcher gave it, and hurts only its target.
class RangerProjectile : public HomingShot {
public:
    void Init(const BaseProjectileData& data) override;
    void OnEnd() override;

private:
    void Fly() override;

    float lifetime = 2;
    FIELDS(lifetime)

    CalculateDamage::Roll damage;
    float lifeTimer = 0;
    ClassType sourceClass = ClassType::None;
    DamageSourceInfo damageSource;
};

} // namespace battle
