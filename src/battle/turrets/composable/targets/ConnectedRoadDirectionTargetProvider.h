#pragma once

#include "battle/turrets/composable/targets/SweepingTargetProvider.h"

namespace battle {

/// Spare: made for `BowlingPathProjectileEffect`. Looks down every straight run of road that starts beside the tower,
/// for the enemy nearest to the hall.
class ConnectedRoadDirectionTargetProvider : public SweepingTargetProvider {
public:
    struct Shot {
        Vec3 direction;
        /// The length of the run.
        float distance = 0;
    };

    std::optional<Shot> TryGetShot() const;

private:
    void Refresh(const WeaponContext& context, const Transform& origin) override;
    int CountRoadTiles(Vec3 origin, Vec3 direction) const;

    std::vector<Vec3> directions{kForward, kRight, -kForward, -kRight};
    bool directionsAreLocal = false;
    LayerMask roadLayer;
    TargetType targetType = TargetType::Ground;
    Vec3 detectionBoxSize{0.5f};
    float roadStepDistance = 1.1f;
    float distancePerRoadTile = 1;
    float detectionHeight = 0.3f;
    int maxRoadTiles = 32;
    FIELDS(directions, directionsAreLocal, roadLayer, targetType, detectionBoxSize, roadStepDistance,
           distancePerRoadTile, detectionHeight, maxRoadTiles)

    float shotDistance = 0;
};

} // namespace battle
