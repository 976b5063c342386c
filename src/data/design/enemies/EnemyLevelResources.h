#pragma once

#include "data/design/StatData.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// An enemy's numbers at one level.
struct EnemyLevelData {
    std::string EnemyName;
    data::EnemyType EnemyType = data::EnemyType::None;
    int Level = 0;
    float MaxHealth = 0.0f;
    float Damage = 0.0f;
    /// Attacks per 100 seconds; -1 when the enemy has none.
    float AttackSpeed = -1.0f;
    float MovementSpeed = 0.0f;
    bool IsFlying = false;
    int SkinOrder = 0;
    TargetType Target = TargetType::None;
    float SpecialStat = -1.0f;
    float Range = 0.0f;
    FIELDS(MaxHealth, Damage, AttackSpeed, MovementSpeed, IsFlying, Target, SpecialStat, Range)

    StatList enemyStats;

    /// Rebuilds `enemyStats` from the columns.
    void SyncStats();
};

/// The level table of one enemy type, grown from its first row.
struct EnemiesLevelData {
    EnemyType enemyType = EnemyType::None;
    EnemyLevelData firstLevel;
    FIELDS(enemyType, firstLevel)

    std::vector<EnemyLevelData> levelData;
};

struct EnemyLevelResources {
    int levelCount = 1;
    /// Each level multiplies the one before by these.
    float healthGrowth = 1.0f;
    float damageGrowth = 1.0f;
    int levelsPerSkin = 1;
    std::vector<EnemiesLevelData> enemyLevelDatas;
    FIELDS(levelCount, healthGrowth, damageGrowth, levelsPerSkin, enemyLevelDatas)

    /// Fills every table with the levels 1 to `levelCount`.
    void OnDeserialized();
    const EnemyLevelData* Find(EnemyType type, int level) const;
};

} // namespace data
