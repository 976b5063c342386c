/*
 * Registers the simple tower kinds and picks the starting spot for those that stand on the road.
 */
#include "battle/turrets/towers/TurretKinds.h"

#include "battle/turrets/items/StartingSpots.h"

namespace battle {

REGISTER_COMPONENT(TurretCannon)
REGISTER_COMPONENT(TurretSkyground)
REGISTER_COMPONENT(TurretVulkan)
REGISTER_COMPONENT(TurretLaser)
REGISTER_COMPONENT(TurretFrostGun)
REGISTER_COMPONENT(TurretFlameThrower)
REGISTER_COMPONENT(TurretSpike)
REGISTER_COMPONENT(TurretMine)
REGISTER_COMPONENT(TurretFireWork)

Vec3 RoadTurret::TryQualifiedPlacing() {
    // Tries cells outward from the camera's view point and stops at the first that TrySpot
    // accepts.
    for (const Vec3& cell : NearestFirst(RoadCells(), ViewPointOf(MainCamera()))) {
        if (TrySpot(cell)) break;
    }
    return Position();
}

} // namespace battle
