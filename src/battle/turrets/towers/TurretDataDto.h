#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace battle {

/// What a placed tower tells the tower info popup about itself.
struct TurretDataDto {
    /// A text key.
    std::string itemName;
    RarityType turretDisperation = RarityType::None;
    StatList stats;
    TurretType turretType = TurretType::None;
};

} // namespace battle
