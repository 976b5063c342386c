#pragma once

#include "data/design/StatData.h"
#include "data/design/enemies/EnemyConfig.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace data {

struct EnemyLevelData;

/// The definition of one enemy type.
struct EnemyData {
    int id = 0;
    std::string enemyName;
    Sprite enemyIcon;
    Sprite enemyMinimalIcon;
    std::string enemyDescription;
    ClassType classType = ClassType::None;
    EnemyType enemyType = EnemyType::None;
    float range = 0.0f;
    Prefab objectTemplate;
    /// What the enemy attacks.
    TargetType detectTargetType = TargetType::Ground;
    StatList stats;
    FIELDS(id, enemyName, enemyIcon, enemyMinimalIcon, enemyDescription, classType, enemyType, range, objectTemplate,
           detectTargetType, stats)

    /// Takes a level's numbers. Call it on the spawned enemy's own copy of the definition.
    void SetStat(const EnemyLevelData& level);
};

struct EnemyResources {
    std::vector<EnemyData> enemiesData;
    EnemyConfig enemyConfig;
    FIELDS(enemiesData, enemyConfig)

    const EnemyScaleData* GetEnemyScaleData(EnemyType type) const;
    const BossScaleData* GetBossScaleData(BossType type) const;
    const EnemyAnimationData* GetEnemyAnimationData(EnemyType type) const;
    EnemyAnimationData& GetOrCreateEnemyAnimationData(EnemyType type);
};

} // namespace data
