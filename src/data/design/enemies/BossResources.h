#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/Prelude.h"

namespace data {

/// The definition of one boss type.
struct BossData {
    int id = 0;
    std::string bossName;
    Sprite bossIcon;
    Sprite bossPortrait;
    Sprite bossWaveIncomingIcon;
    std::string bossDescription;
    ClassType bossClass = ClassType::None;
    BossType bossType = BossType::None;
    float range = 0.0f;
    Prefab objectTemplate;
    StatList stats;
    FIELDS(id, bossName, bossIcon, bossPortrait, bossWaveIncomingIcon, bossDescription, bossClass, bossType, range,
           objectTemplate, stats)
};

struct BossResources {
    std::vector<BossData> bossDatas;
    FIELDS(bossDatas)
};

/// The numbers of one boss wave.
struct BossLevelData {
    /// Counted from 1; 0 is the tutorial.
    int Chapter = 0;
    /// The wave's index, from 0.
    int Wave = 0;
    float HP = 0.0f;
    float Damage = 0.0f;
    float MoveSpeed = 0.0f;
    float AttackRate = 0.0f;
    FIELDS(Chapter, Wave, HP, Damage, MoveSpeed, AttackRate)
};

/// The remote value "bossLevelDatas".
struct BossDataWrapper {
    std::vector<BossLevelData> bossLevelDatas;
    FIELDS(bossLevelDatas)
};

struct BossLevelResources {
    static constexpr int kTutorialChapter = 0;

    std::vector<BossLevelData> bossLevelData;
    FIELDS(bossLevelData)

    std::vector<BossLevelData> RowsOf(int chapterNumber) const;
    /// Keeps the shipped row for one that cannot be used, and all of them when none can.
    void SetData(const BossDataWrapper& data);
};

} // namespace data
