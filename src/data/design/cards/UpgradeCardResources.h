#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace data {

struct UpgradeStatData {
    /// The in-battle level that these changes lead to.
    int statIndex = 0;
    StatList stats;
    FIELDS(statIndex, stats)
};

struct UpgradeCardModel {
    TurretType turretType = TurretType::None;
    std::vector<UpgradeStatData> LevelStatsData;
    FIELDS(turretType, LevelStatsData)
};

struct UpgradeMathModel {
    std::string Upgrade, Damage, DamageType, AttackRate, AttackRateType, CriticalChance, CriticalChanceType, Range,
        RangeType, SpecialStat, StatName, SpecialStatType;
    FIELDS(Upgrade, Damage, DamageType, AttackRate, AttackRateType, CriticalChance, CriticalChanceType, Range,
           RangeType, SpecialStat, StatName, SpecialStatType)
};

/// A designer's worksheet, which may be kept beside the upgrades. The game does not read it.
struct UpgradeMathData {
    std::string name;
    std::vector<UpgradeMathModel> upgradeData;
    FIELDS(name, upgradeData)
};

/// What each in-battle upgrade does to each tower type.
struct UpgradeCardResources {
    std::vector<UpgradeCardModel> upgradeCardModels;
    std::vector<UpgradeMathData> upgradeData;
    FIELDS(upgradeCardModels, upgradeData)

    /// `stats` after the upgrade to `upgradeLevel`; unchanged, with a log line, when there is no such upgrade.
    StatList GetUpgradedStats(int upgradeLevel, TurretType turretType, StatList stats,
                              const StatList& initialStats) const;
};

} // namespace data
