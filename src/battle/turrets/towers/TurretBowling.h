#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

/// The bowling tower, which sways gently once it is placed.
class TurretBowling : public BaseTurret {
public:
    Task<> PlaceItem() override;

private:
    void PlayIdleAnimation();

    Tween widening, swaying;
};

} // namespace battle
