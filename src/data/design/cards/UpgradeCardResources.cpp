/*
 * Applies one in-battle upgrade step to a tower's stats: the type selects a model, the level a
 * step, and the step's modifiers change the caller's copy one by one.
 */
#include "data/design/cards/UpgradeCardResources.h"

#include "data/AppData.h"
#include "data/design/FindBy.h"
#include "foundation/logging/BetterDebug.h"

namespace data {

StatList UpgradeCardResources::GetUpgradedStats(int upgradeLevel, TurretType turretType, StatList stats,
                                                const StatList& initialStats) const {
    if (upgradeLevel > AppData::MAX_UPGRADE_LEVEL) {
        BetterDebug::Log("Invalid upgrade request", Color{1, 0, 0, 1});
        return stats;
    }
    const UpgradeCardModel* model = FindBy(upgradeCardModels, &UpgradeCardModel::turretType, turretType);
    const UpgradeStatData* step =
        model ? FindBy(model->LevelStatsData, &UpgradeStatData::statIndex, upgradeLevel) : nullptr;
    if (!step) {
        BetterDebug::LogError(fmt::format("No upgrade to level {} is configured for {}.", upgradeLevel, turretType));
        return stats;
    }
    for (const StatData& modifier : step->stats) {
        StatData* stat = FindStat(stats, modifier.statType);
        // A modifier never adds a stat that the tower lacks.
        if (!stat) continue;
        const StatData* initial = FindStat(initialStats, modifier.statType);
        // A second modifier of the same stat starts from the first one's result but sees the same
        // initial value. Without an initial value, the current one serves as both.
        stat->statValue = modifier.ModifyValue(stat->statValue, (initial ? initial : stat)->statValue);
    }
    return stats;
}

} // namespace data
