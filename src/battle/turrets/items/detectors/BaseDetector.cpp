#include "battle/turrets/items/detectors/BaseDetector.h"

#include "battle/ground/placing/DeckService.h"
#include "battle/ground/placing/IPlaclable.h"
#include "engine/physics/Physics.h"
#include "foundation/services/AppServiceLocator.h"

namespace battle {

namespace {
constexpr float kProbeHeight = 50;
constexpr float kProbeLength = 100;
} // namespace

REGISTER_COMPONENT(BaseDetector)
REGISTER_COMPONENT(PlacableDetectorSpike)

void BaseDetector::Init(LayerMask ground, float rayLength) {
    safeLayer = ground;
    rayDistance = rayLength;
}

void BaseDetector::CheckDetect() {
    if (IsShown()) UpdateVisuals(DetectCanPlace());
}

Vec3 BaseDetector::JudgedPosition() const {
    const auto deck = AppServiceLocator::Get<IDeckService>();
    const bool isHeading = deck && deck->DeckItem() && deck->HasCurrentDeckPos();
    return isHeading ? deck->CurrentDeckPos() : GetTransform()->Position();
}

bool BaseDetector::LiesOver(Vec3 position, LayerMask layers) {
    return Physics::Raycast({position + kUp * kProbeHeight, kDown}, kProbeLength, layers).has_value();
}

std::string_view PlacableDetectorSpike::RefusalAt(Vec3 origin) const {
    if (IsTaken(origin)) return Refusals::Taken;
    return HasSafeGround(origin) ? Refusals::None : Refusals::OffRoad;
}

} // namespace battle
