/*
 * Stores a run's damage as two totals and a list of entries that say which source dealt how much,
 * as part of the saved run.
 */
#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/DamageSourceKind.h"

namespace data {

// One source of damage. Both card types default to `None`, so an entry can name a tower, an
// ability or neither.
struct DamageStatsSaveEntry {
    DamageSourceKind sourceKind = DamageSourceKind::None;
    TurretType turretType = TurretType::None;
    AbilityType abilityType = AbilityType::None;
    int activeCount = 0;
    int totalPlacedCount = 0;
    int displayLevel = 0;
    int maxDisplayLevel = 0;
    float totalDamage = 0;
    bool isRegisteredForRun = false;
    FIELDS(sourceKind, turretType, abilityType, activeCount, totalPlacedCount, displayLevel, maxDisplayLevel,
           totalDamage, isRegisteredForRun)
};

/// The damage statistics of an unfinished run.
struct DamageStatsSaveData {
    float totalDamage = 0;
    float untrackedDamage = 0;
    std::vector<DamageStatsSaveEntry> entries;
    FIELDS(totalDamage, untrackedDamage, entries)
};

} // namespace data
