/*
 * Works out tower stats from the design values, the player's card and percentage raises, and maps
 * in-battle levels to visual tiers.
 */
#include "battle/turrets/towers/TurretStats.h"

#include "data/CurrentSave.h"
#include "data/design/cards/ItemLevelupCalculator.h"
#include "data/records/CardItems.h"
#include "data/save/PlayerData.h"

namespace battle {

namespace {

constexpr int kLastViewTier = 2;

} // namespace

int ViewTierOf(int level) {
    // Levels 0 and 1 give tier 0, 2 and 3 give tier 1, and anything from 4 up stays at tier 2.
    return std::clamp(level / 2, 0, kLastViewTier);
}

StatList InitialStats(TurretType type, StatList designStats) {
    const TurretItemPtr card = CurrentPlayerData().GetTurretItemByType(type);
    if (!card) return designStats;
    for (StatData& stat : designStats)
        stat.statValue = ItemLevelupCalculator::CalculateStat(*card, stat);
    return designStats;
}

void ApplyRaises(StatList& stats, const std::vector<StatRaise>& raises) {
    for (const StatRaise& raise : raises) {
        if (StatData* stat = FindStat(stats, raise.stat)) {
            // Raises of the same stat build on each other, since each starts from the value the
            // last one left.
            stat->statValue = Operation::ApplyOperation(stat->statValue, raise.percent, OperationType::Percent);
        }
    }
}

} // namespace battle
