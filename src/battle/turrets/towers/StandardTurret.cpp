/*
 * Asks the placement strategy for a starting spot, and uses the base tower's choice when there is
 * no strategy or it finds nothing.
 */
#include "battle/turrets/towers/StandardTurret.h"

#include "battle/turrets/composable/placement/TurretPlacementStrategy.h"

namespace battle {

REGISTER_COMPONENT(StandardTurret)

Vec3 StandardTurret::TryQualifiedPlacing() {
    const std::optional<Vec3> spot = placementStrategy ? placementStrategy->TryFindPlacement(*this) : std::nullopt;
    return spot ? *spot : BaseTurret::TryQualifiedPlacing();
}

} // namespace battle
