#include "data/appdata/RunningBattle.h"

#include "battle/core/board/TurretManager.h"
#include "battle/core/manager/GameManager.h"
#include "battle/ui/screen/GameUI.h"

namespace data {

bool IsTutorialBattle() {
    return battle::GameManager::IsExist() && battle::GameManager::Instance()->IsTutorial();
}

std::optional<int> NextInBattleLevel(TurretType turretType) {
    if (!battle::TurretManager::IsExist()) return std::nullopt;
    const PlacedTurretData* record = battle::TurretManager::Instance()->FindRecord(turretType);
    if (!record) return std::nullopt;
    // TODO(tutorial): the step is 2 while ShouldShowTwoLevelVulcanUpgradeCard(turretType)
    return record->currentLevel + 1;
}

void RefreshBattleCurrency() {
    if (battle::GameUI::IsExist()) battle::GameUI::Instance()->UpdateHeaderCurrency();
}

} // namespace data
