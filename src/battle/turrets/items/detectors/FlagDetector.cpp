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
    return IsWithinReach(GetTransform()->Position()) &&
           Physics::Raycast({RayStart(), kDown}, rayDistance, safeLayer).has_value();
}

bool FlagDetector::IsWithinReach(Vec3 position) const {
    return parent && Distance(position, parent->Position()) <= maxRange;
}

void FlagDetector::OnFrame() {
    if (IsShown()) UpdateVisuals(DetectCanPlace());
}

} // namespace battle
