/*
 * Takes the mortar's minimum range from its stats and shows it together with the normal range
 * display.
 */
#include "battle/turrets/towers/TurretMortar.h"

#include "battle/turrets/towers/RangeRadius.h"

namespace battle {

REGISTER_COMPONENT(TurretMortar)

void TurretMortar::SetStats(const StatData& stat) {
    // A negative value becomes 0, and stats of other types leave the radius as it was.
    if (stat.statType == StatTypes::MinAttackRnage) minRadius = std::max(0.0f, stat.statValue);
}

void TurretMortar::ActiveRangeRadius(bool active, float targetRadius) {
    BaseTurret::ActiveRangeRadius(active, targetRadius);
    if (rangeRadius) rangeRadius->ActiveMinRange(active, minRadius);
}

} // namespace battle
