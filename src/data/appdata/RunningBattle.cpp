#include "data/appdata/RunningBattle.h"

namespace data {

bool IsTutorialBattle() {
    // TODO(battle/core): answer the battle manager's isTutorial, when there is a battle manager
    return false;
}

std::optional<int> NextInBattleLevel(TurretType) {
    // TODO(battle/core): answer currentLevel + 1 of the tower registry's record of this type, when it has one
    // TODO(tutorial): the step is 2 while ShouldShowTwoLevelVulcanUpgradeCard(turretType)
    return std::nullopt;
}

void RefreshBattleCurrency() {
    // TODO(battle/ui): call GameUI's UpdateHeaderCurrency, when there is a battle screen
}

} // namespace data
