#pragma once

#include "data/design/enemies/EnemyLevelResources.h"

namespace data {

/// Spare: the game reads `EnemyLevelResources`. One row of an enemy sheet, as its cells read.
struct EnemyExcelLevelData {
    std::string EnemyName;
    std::string EnemyType;
    std::string Level;
    std::string MaxHealth;
    std::string Damage;
    std::string AttackSpeed;
    std::string MovementSpeed;
    std::string Flying;
    std::string Skin;
    std::string Target;
    std::string SpecialStat;
    float Range = 0.0f;

    FIELDS(EnemyName, EnemyType, Level, MaxHealth, Damage, AttackSpeed, MovementSpeed, Flying, Skin, Target,
           SpecialStat, Range)

    /// The type is the one that `EnemyName` names. Throws `std::invalid_argument` for a cell that cannot be read.
    EnemyLevelData ToLevelData() const;
};

} // namespace data
