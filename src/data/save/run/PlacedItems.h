/*
 * Describes what a saved run keeps about the things placed in battle: the level and stats that a
 * tower type shares, and the place of single towers and misc items.
 */
#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "data/enums/DeckItemTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// The in-battle level and stats that all towers of one type share.
struct PlacedTurretData {
    static constexpr int MaxUpgradeLevel = 5;
    static constexpr int kFirstGoldenLevel = 3;

    int currentLevel = 0;
    TurretType turretType = TurretType::None;
    StatList stats;
    /// The stats at level 0.
    StatList baseStats;
    FIELDS(currentLevel, turretType, stats, baseStats)

    bool MaxLevelReached() const { return currentLevel >= MaxUpgradeLevel; }
    // Level 3 is golden but can still rise; level 5 is golden and the maximum.
    bool IsGolden() const { return currentLevel >= kFirstGoldenLevel; }
};

struct PlacedMiscData {
    MiscType miscType = MiscType::None;
    Vec3 miscPosition{0};
    FIELDS(miscType, miscPosition)
};

// One tower on the field. Its level and stats are in the `PlacedTurretData` of the same
// `turretType`.
struct TurretSaveData {
    TurretType turretType = TurretType::None;
    ClassType classType = ClassType::None;
    Vec3 turretPosition{0};
    Quat turretRotation = kNoRotation;
    FIELDS(turretType, classType, turretPosition, turretRotation)
};

// Has the same fields as `PlacedMiscData`, but `SaveChapterModel` keeps the two in separate lists.
struct MiscSaveData {
    MiscType miscType = MiscType::None;
    Vec3 miscPosition{0};
    FIELDS(miscType, miscPosition)
};

} // namespace data
