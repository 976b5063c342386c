#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

/// The mortar, which also shows the ring inside which it cannot fire.
class TurretMortar : public BaseTurret {
public:
    void ActiveRangeRadius(bool active, float targetRadius) override;

private:
    void SetStats(const StatData& stat) override;

    float minRadius = 0;
};

} // namespace battle
