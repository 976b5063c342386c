#pragma once

#include "battle/turrets/items/detectors/PlacementChecker.h"

namespace battle {

/// The standard rule, a road beside the cell, and the tower turned to one.
class BoomerangPlacementChecker : public PlacementChecker {
public:
    std::string_view Refusal() const override;
    std::string_view RefusalAt(Vec3 origin) const override;

private:
    OptionalRef<Transform> directionSource;
    FIELDS(directionSource)
};

} // namespace battle
