#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BaseTurret;

/// Finds the spot at which a new tower first appears.
class TurretPlacementStrategy : public Component {
public:
    /// Leaves the tower on the spot that it gives, or else where it was.
    virtual std::optional<Vec3> TryFindPlacement(BaseTurret& turret) = 0;
};

} // namespace battle
