#pragma once

#include "battle/ground/placing/Refusals.h"
#include "battle/turrets/items/detectors/PlacementMarker.h"

namespace battle {

/// Judges the spot under a held tower.
class BaseDetector : public PlacementMarker {
public:
    virtual void Init(LayerMask ground, float rayLength);
    /// Shows the verdict, while the marker is shown.
    virtual void CheckDetect();
    virtual bool DetectCanPlace() { return Refusal().empty(); }
    /// The text that says why the held item may not stand where it is; empty if it may.
    virtual std::string_view Refusal() const { return RefusalAt(JudgedPosition()); }
    /// The same for any spot, whichever way the item faces.
    virtual std::string_view RefusalAt(Vec3 origin) const = 0;

protected:
    /// Where the held item is heading, or else where it stands.
    Vec3 JudgedPosition() const;
    static bool LiesOver(Vec3 position, LayerMask layers);
    bool HasSafeGround(Vec3 origin) const { return LiesOver(origin + RayOffset(), safeLayer); }
    bool IsTaken(Vec3 origin) const { return LiesOver(origin + RayOffset(), obstacleLayer); }

    LayerMask obstacleLayer;
    LayerMask safeLayer;
    float rayDistance = 100;
    FIELDS(obstacleLayer, safeLayer, rayDistance)
};

/// The check of the towers that stand on a road.
class PlacableDetectorSpike : public BaseDetector {
public:
    std::string_view RefusalAt(Vec3 origin) const override;
};

} // namespace battle
