#include "battle/turrets/composable/placement/RoadPlacementStrategy.h"

#include "battle/roads/PathManager.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "engine/render/Camera.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(RoadPlacementStrategy)

std::optional<Vec3> RoadPlacementStrategy::TryFindPlacement(BaseTurret& turret) {
    const Ref<Camera> camera = turret.MainCamera();
    if (!PathManager::Instance() || !camera) return std::nullopt;

    const Vec3 start = turret.Position();
    comparisonOrigin = ViewPointOf(camera, start);

    candidates = PathManager::Instance()->AllRoadObjects();
    if (candidates.empty()) return std::nullopt;
    std::ranges::sort(candidates, std::bind_front(&RoadPlacementStrategy::CompareCandidates, this));
    for (const Ref<Transform>& point : candidates) {
        const Vec3 spot = WithY(point->Position(), placementY);
        turret.SetPlacementPosition(spot);
        turret.CheckDetect();
        if (turret.CanPlace()) return spot;
    }
    turret.SetPlacementPosition(start);
    turret.CheckDetect();
    return std::nullopt;
}

bool RoadPlacementStrategy::CompareCandidates(const Ref<Transform>& a, const Ref<Transform>& b) const {
    const auto key = [this](const Ref<Transform>& point) {
        return std::pair(SqrDistanceXZ(point->Position(), comparisonOrigin), point->Owner()->Id());
    };
    return key(a) < key(b);
}

} // namespace battle
