#pragma once

#include "battle/turrets/items/detectors/BaseDetector.h"

namespace engine {
class SpriteRenderer;
}

namespace battle {

/// The standard rule: a tower stands on free ground, beside something already built, and clear of the roads' ends.
class PlacementChecker : public BaseDetector {
public:
    std::string_view RefusalAt(Vec3 origin) const override;
    void UpdateVisuals(bool state) override;
    /// Whether an obstacle lies next to the origin, diagonals aside.
    bool CanPlaceInDirections(Vec3 origin) const;

private:
    float castDistance = 1;
    float sphereRadius = 0.5f;
    Color placeColor = Color::Green();
    Color unPlaceColor = Color::Red();
    std::vector<Ref<SpriteRenderer>> renderers;
    FIELDS(castDistance, sphereRadius, placeColor, unPlaceColor, renderers)
};

} // namespace battle
