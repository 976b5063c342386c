#include "tutorial/firstbattle/steps/MachineGunStep.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/ground/placing/IPlaclable.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "engine/core/Waits.h"
#include "engine/scene/Registry.h"
#include "engine/ui/controls/Button.h"

namespace tutorial {

using namespace battle;

namespace {
constexpr const char* AnalyticsSelectTurret = "InGameTutorial_SelectTurret";
constexpr const char* AnalyticsTurretPlaced = "InGameTutorial_TurretPlaced";
constexpr int kHandDelayFrames = 10;
constexpr int kFramesBeforeDrag = 5;
} // namespace

REGISTER_COMPONENT(MachineGunStep)

Task<> MachineGunStep::StartSuggestCardTutorialStep1(int offer) {
    co_await EnterAtOffer(TutorialSteps::MachineGun, offer, true);
    co_await SelectCard("_TUT_STEP_0", kHandDelayFrames);
    controller->LogTutorialAnalyticsEvent(AnalyticsSelectTurret);
    _machineGun = (co_await WaitForCurrentPlacingTurret()).As<BaseTurret>();
    HideFocus();
    if (_machineGun) co_await SubStep2PlaceTurret();
    co_await While([] { return static_cast<bool>(GameManager::Instance()->DeckItem()); });
    Finish();
}

void MachineGunStep::MoveToDragStart(Ref<Transform> turret) const {
    MoveDeckItemToWorldStart(turret->GetComponent<DeckItem>(), turretDragStartPosition);
}

Task<> MachineGunStep::SubStep2PlaceTurret() {
    camera->machineGun = _machineGun->GetTransform();
    MoveToDragStart(camera->machineGun);
    camera->ApplySupplementalCameraComposition(camera->Config().machineGunClicked, camera->machineGun);
    TutorialController::LogProgressionStep("Step_2");
    tiles->PreparePlacementTiles(turretPlacementPositions, turretDragEndPosition, true);
    screen->SetPlacementStepIndicatorsVisible(false);
    GameUI::Instance()->SetSideUI(false, false);
    co_await screen->BlockInput(kFramesBeforeDrag);

    Start(KeepOnIsland(_machineGun));
    _machineGun->OnCheckDetect.Subscribe(this, &MachineGunStep::OnGameClickInMachineGunStep);
    co_await WaitForDragToTile(_machineGun, turretDragEndPosition, kOnTileDistance);
    OnGameClickInMachineGunStep();
    while (IsHeld(_machineGun)) {
        // In every frame, because a refused confirmation switches all three buttons back on.
        screen->SetCancelInteractable(false);
        co_await NextFrame();
    }
    hand->Hide();
    if (!_machineGun) co_return;
    _machineGun->OnCheckDetect.Unsubscribe(this);
    if (CheckIfInTiles(_machineGun)) controller->LogTutorialAnalyticsEvent(AnalyticsTurretPlaced);
}

void MachineGunStep::OnGameClickInMachineGunStep() {
    if (!IsHeld(_machineGun)) return;
    const bool isOnTile = CheckIfInTiles(_machineGun);
    GameUI::Instance()->SetSideUI(isOnTile, false);
    if (isOnTile)
        GuideConfirm();
    else
        GuideDrag(_machineGun, turretDragEndPosition);
}

} // namespace tutorial
