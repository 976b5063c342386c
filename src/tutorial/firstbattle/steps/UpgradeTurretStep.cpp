/*
 * Runs the upgrade lesson as one coroutine: it enters at the given offer, waits for the card to be
 * tapped, then asks for a further upgrade of the Vulcans. The step finishes even if no Vulcan has
 * a record, so later steps are not held up.
 */
#include "tutorial/firstbattle/steps/UpgradeTurretStep.h"

#include "battle/turrets/towers/TurretManager.h"
#include "engine/scene/Registry.h"

namespace tutorial {

namespace {
constexpr const char* AnalyticsTapToUpgrade = "InGameTutorial_TapToUpgrade";
constexpr int kSettleFrames = 3;
} // namespace

REGISTER_COMPONENT(UpgradeTurretStep)

Task<> UpgradeTurretStep::StartSuggestCardTutorialStep5(int offer) {
    co_await EnterAtOffer(TutorialSteps::UpgradeTurret, offer, true);
    // Without the tower there is no card to upgrade it.
    if (battle::TurretManager::Instance()->FindRecord(TurretType::Vulcan)) co_await UpgradeTower();
    Finish();
    // The boss step may have announced itself meanwhile.
    if (controller->CurreStepsAction == TutorialSteps::UpgradeTurret)
        controller->CurreStepsAction = TutorialSteps::None;
}

Task<> UpgradeTurretStep::UpgradeTower() {
    co_await SelectCard("_TUT_STEP_11");
    controller->LogTutorialAnalyticsEvent(AnalyticsTapToUpgrade);
    ApplyTutorialVulcanBonusUpgrade();
    // The guidance stays up for these three frames, since only Finish takes it down.
    co_await WaitFrames(kSettleFrames);
}

void UpgradeTurretStep::ApplyTutorialVulcanBonusUpgrade() const {
    if (!controller->ShouldShowTwoLevelVulcanUpgradeCard(TurretType::Vulcan)) return;
    const Ref<battle::TurretManager> turrets = battle::TurretManager::Instance();
    // Looked up after the tap, not carried over from before that wait. With no record, or at the
    // top level, the bonus is dropped.
    const PlacedTurretData* record = turrets->FindRecord(TurretType::Vulcan);
    if (record && !record->MaxLevelReached()) turrets->UpgradeTurrets(TurretType::Vulcan);
}

} // namespace tutorial
