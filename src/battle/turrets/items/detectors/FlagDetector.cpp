#include "battle/turrets/items/detectors/FlagDetector.h"

#include "engine/physics/Physics.h"

namespace battle {

REGISTER_COMPONENT(FlagDetector)

void FlagDetector::Init(Ref<Transform> tower, float range) {
    parent = tower;
    maxRange = range;
    Enable();
}

bool FlagDetector::DetectCanPlace() const {
    if (!parent || Distance(GetTransform()->Position(), parent->Position()) > maxRange) return false;
    return Physics::Raycast({RayStart(), kDown}, rayDistance, safeLayer).has_value();
}

void FlagDetector::OnFrame() {
    if (IsShown()) UpdateVisuals(DetectCanPlace());
}

} // namespace battle
