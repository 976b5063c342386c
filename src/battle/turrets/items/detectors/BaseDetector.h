#pragma once

#include "battle/turrets/items/detectors/PlacementMarker.h"

namespace battle {

/// Judges the spot under a held tower.
class BaseDetector : public PlacementMarker {
public:
    virtual void Init(LayerMask ground, float rayLength);
    /// Shows the verdict, while the marker is shown.
    virtual void CheckDetect();
    virtual bool DetectCanPlace() = 0;

protected:
    /// Where the held item is heading, or else where it stands.
    Vec3 JudgedPosition() const;
    static bool LiesOver(Vec3 position, LayerMask layers);
    bool StandsOnSafeGround(Vec3 origin) const;

    LayerMask obstacleLayer;
    LayerMask safeLayer;
    float rayDistance = 100;
    FIELDS(obstacleLayer, safeLayer, rayDistance)
};

/// The check of the towers that stand on a road.
class PlacableDetectorSpike : public BaseDetector {
public:
    bool DetectCanPlace() override { return StandsOnSafeGround(JudgedPosition()); }
};

} // namespace battle
