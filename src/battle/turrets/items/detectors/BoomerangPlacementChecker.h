#pragma once

#include "battle/turrets/items/detectors/PlacementChecker.h"

namespace battle {

/// The standard rule, and a road straight ahead.
class BoomerangPlacementChecker : public PlacementChecker {
public:
    std::string_view Refusal() const override;

private:
    OptionalRef<Transform> directionSource;
    FIELDS(directionSource)
};

} // namespace battle
