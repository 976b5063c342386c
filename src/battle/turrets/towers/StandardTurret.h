#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

class TurretPlacementStrategy;

/// The plain tower, which may leave the choice of its starting spot to a strategy.
class StandardTurret : public BaseTurret {
public:
    Vec3 TryQualifiedPlacing() override;

private:
    OptionalRef<TurretPlacementStrategy> placementStrategy;
    FIELDS(placementStrategy)
};

} // namespace battle
