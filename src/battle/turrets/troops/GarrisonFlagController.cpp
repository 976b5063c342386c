#include "battle/turrets/troops/GarrisonFlagController.h"

#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/BaseTurret.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(GarrisonFlagController)

void GarrisonFlagController::ApplyRange(float maxRange) {
    baseRange = std::max(0.0f, maxRange);
    ValidateCurrentFlag();
}

bool GarrisonFlagController::ValidateCurrentFlag() {
    SetValidity(owner && DistanceXZ(currentFlagPoint->Position(), owner->Position()) <= FlagRange());
    return HasValidFlag();
}

bool GarrisonFlagController::TrySelectNearestRoadPoint() {
    if (!owner || !PathManager::Instance()) return false;
    const std::vector<Ref<Transform>> points = PathManager::Instance()->AllRoadObjects();
    const auto nearest = std::ranges::min_element(points, {}, [this](const Ref<Transform>& point) {
        return SqrDistanceXZ(point->Position(), owner->Position());
    });
    SetFlagPoint(nearest == points.end() ? Ref<Transform>() : *nearest);
    return HasValidFlag();
}

void GarrisonFlagController::SetFlagPoint(Ref<Transform> roadPoint) {
    if (!roadPoint) return SetValidity(false);
    const Vec3 point = roadPoint->Position();
    currentFlagPoint->SetPosition(owner ? WithY(point, owner->Position().y) : point);
    ValidateCurrentFlag();
}

void GarrisonFlagController::SetValidity(bool isValid) {
    const bool wasValid = !std::exchange(isOutOfRange, !isValid);
    if (sleepVfx) sleepVfx->SetActive(isOutOfRange);
    if (wasValid != isValid) ValidityChanged(isValid);
}

} // namespace battle
