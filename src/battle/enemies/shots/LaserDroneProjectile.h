#pragma once

#include "battle/damage/shots/HomingShot.h"

namespace battle {

/// A bolt of light, which hurts only its target and is never critical.
class LaserDroneProjectile : public HomingShot {
public:
    void Init(const BaseProjectileData& data) override;
    void Action() override;
    void OnEnd() override { Finish(); }

private:
    void Fly() override;

    float damage = 0;
    ClassType sourceClass = ClassType::None;
    DamageSourceInfo damageSource;
};

} // namespace battle
