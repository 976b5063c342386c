#pragma once

#include "battle/enemies/damage/DamageDto.h"

namespace battle {

/// What one tower type or ability has done in a run.
struct DamageStatsSaveEntry {
    DamageSourceKind sourceKind = DamageSourceKind::None;
    TurretType turretType = TurretType::None;
    AbilityType abilityType = AbilityType::None;
    /// Towers on the board now; 1 for an ability that was used.
    int activeCount = 0;
    /// Towers placed, or uses of the ability.
    int totalPlacedCount = 0;
    int displayLevel = 0;
    int maxDisplayLevel = 0;
    float totalDamage = 0;
    /// An ability of the deck, which is listed even if it did nothing.
    bool isRegisteredForRun = false;
    FIELDS(sourceKind, turretType, abilityType, activeCount, totalPlacedCount, displayLevel, maxDisplayLevel,
           totalDamage, isRegisteredForRun)
};

/// The damage statistics inside the save of an unfinished run.
struct DamageStatsSaveData {
    float totalDamage = 0;
    float untrackedDamage = 0;
    std::vector<DamageStatsSaveEntry> entries;
    FIELDS(totalDamage, untrackedDamage, entries)
};

} // namespace battle
