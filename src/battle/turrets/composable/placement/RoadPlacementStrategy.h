#pragma once

#include "battle/turrets/composable/placement/TurretPlacementStrategy.h"

namespace battle {

/// Spare: a trap is a `RoadTurret`, which finds its own place. Puts a trap on the free piece of road that is nearest to
/// where the camera looks.
class RoadPlacementStrategy : public TurretPlacementStrategy {
public:
    std::optional<Vec3> TryFindPlacement(BaseTurret& turret) override;

private:
    /// Whether `a` is tried before `b`.
    bool CompareCandidates(const Ref<Transform>& a, const Ref<Transform>& b) const;

    float placementY = 0;
    FIELDS(placementY)

    std::vector<Ref<Transform>> candidates;
    Vec3 comparisonOrigin{0};
};

} // namespace battle
