#include "battle/turrets/items/detectors/BoomerangPlacementChecker.h"

#include "battle/turrets/towers/BoomerangPathing.h"

namespace battle {

REGISTER_COMPONENT(BoomerangPlacementChecker)

std::string_view BoomerangPlacementChecker::RefusalAt(Vec3 origin) const {
    if (const std::string_view refusal = PlacementChecker::RefusalAt(origin); !refusal.empty()) return refusal;
    return BoomerangPathing::TryFindBestRotation(origin) ? Refusals::None : Refusals::FarFromRoad;
}

std::string_view BoomerangPlacementChecker::Refusal() const {
    if (const std::string_view refusal = PlacementChecker::Refusal(); !refusal.empty()) return refusal;
    const Vec3 facing = directionSource ? directionSource->Forward() : GetTransform()->Forward();
    return BoomerangPathing::TryGetOutboundTileCount(GetTransform()->Position(), facing) ? Refusals::None
                                                                                         : Refusals::Facing;
}

} // namespace battle
