#pragma once

#include "battle/turrets/composable/placement/TurretPlacementStrategy.h"

namespace battle {

/// For the wind blower, whose gusts move only those who walk straight at it.
class HeadwindPlacementStrategy : public TurretPlacementStrategy {
public:
    std::optional<Vec3> TryFindPlacement(BaseTurret& turret) override;
};

} // namespace battle
