#pragma once

#include "battle/damage/shots/ContactShot.h"

namespace battle {

/// The frost gun's shot, which slows its target however its flight ends.
class FrostGunPojetile : public ContactShot {
public:
    void Init(const BaseProjectileData& data) override;
    void OnEnd() override;

private:
    Vec3 AimPoint(Vec3 targetPosition) const override;

    float slowDownPercentage = 0;
};

} // namespace battle
