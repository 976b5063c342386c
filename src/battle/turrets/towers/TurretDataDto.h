#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace battle {

/// What the info panel shows of a tower.
struct TurretDataDto {
    /// A text key.
    std::string name;
    RarityType rarity = RarityType::None;
    StatList stats;
    TurretType turretType = TurretType::None;
};

} // namespace battle
