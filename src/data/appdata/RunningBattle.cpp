/*
 * Gives the data layer a view of the running battle. Each function checks that the singleton it
 * needs exists before touching it, so a call outside a battle yields false, nothing or no effect.
 */
#include "data/appdata/RunningBattle.h"

#include "battle/core/board/TurretManager.h"
#include "battle/core/manager/GameManager.h"
#include "battle/ui/screen/GameUI.h"
#include "tutorial/firstbattle/TutorialController.h"

namespace data {

bool IsTutorialBattle() {
    return battle::GameManager::IsExist() && battle::GameManager::Instance()->IsTutorial();
}

std::optional<int> NextInBattleLevel(TurretType turretType) {
    if (!battle::TurretManager::IsExist()) return std::nullopt;
    const PlacedTurretData* record = battle::TurretManager::Instance()->FindRecord(turretType);
    if (!record) return std::nullopt;
    const auto lesson = tutorial::TutorialController::Running();
    // Normally one level up, but two when a running lesson asks for it: from level 1 the answer is
    // then 3, not 2.
    return record->currentLevel + (lesson && lesson->ShouldShowTwoLevelVulcanUpgradeCard(turretType) ? 2 : 1);
}

void RefreshBattleCurrency() {
    if (battle::GameUI::IsExist()) battle::GameUI::Instance()->UpdateHeaderCurrency();
}

} // namespace data
