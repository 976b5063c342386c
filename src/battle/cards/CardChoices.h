#pragma once

#include "data/design/battle/DrawConfig.h"
#include "data/enums/BoardTypes.h"
#include "data/enums/CardTypes.h"

namespace battle {

/// What there is to choose from in one draw.
struct CardChoices {
    std::vector<std::pair<TurretType, float>> turretWeights;
    std::vector<TurretType> upgradableTurrets;
    std::vector<AbilityType> upgradableAbilities;
    std::vector<RoadType> roads;
    float flagBalanceValue = 0;

    /// From the player's deck and the running battle.
    static CardChoices Gather(const DrawDataPerChapter& chapter, float flagBalanceValue);
};

} // namespace battle
