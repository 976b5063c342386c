#include "battle/turrets/items/detectors/BoomerangPlacementChecker.h"

#include "battle/core/paths/BoomerangPathing.h"

namespace battle {

REGISTER_COMPONENT(BoomerangPlacementChecker)

bool BoomerangPlacementChecker::DetectCanPlace() {
    if (!PlacementChecker::DetectCanPlace()) return false;
    const Vec3 facing = directionSource ? directionSource->Forward() : GetTransform()->Forward();
    return BoomerangPathing::TryGetOutboundTileCount(GetTransform()->Position(), facing).has_value();
}

} // namespace battle
