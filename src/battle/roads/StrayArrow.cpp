/*
 * Puts the arrow just above a road's last end, or moves it off to kNoPosition.
 */
#include "battle/roads/StrayArrow.h"

#include "battle/ground/BoardGeometry.h"
#include "battle/roads/Road.h"

namespace battle {

namespace {
constexpr float kLift = 0.02f;
}

REGISTER_COMPONENT(StrayArrow)

void StrayArrow::PlaceOnRoad(const Road& road) {
    GetTransform()->SetPosition(road.GetEndPoint()->Position() + kUp * kLift);
    // Direction leads into the road, so it is negated to point outwards and flattened to keep the
    // arrow level.
    GetTransform()->SetRotation(LookRotation(WithY(-road.Direction(), 0)));
}

void StrayArrow::RemoveFromRoad() {
    GetTransform()->SetPosition(kNoPosition);
}

} // namespace battle
