/*
 * Looks up a level's price by the row's own level, not by its position.
 */
#include "data/design/cards/TowerDataResources.h"

#include "data/design/FindBy.h"

namespace data {

const LevelupCost* TowerLevelupCostResources::Find(int level) const {
    return FindBy(levelupCosts, &LevelupCost::Level, level);
}

} // namespace data
