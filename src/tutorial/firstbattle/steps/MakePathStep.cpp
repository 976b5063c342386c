#include "tutorial/firstbattle/steps/MakePathStep.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/roads/Road.h"
#include "battle/roads/RoadPlaceDetector.h"
#include "engine/core/Waits.h"
#include "engine/scene/Registry.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"

namespace tutorial {

using namespace battle;

namespace {
constexpr const char* AnalyticsSelectRoad = "InGameTutorial_SelectRoad";
constexpr const char* AnalyticsRotateRoad = "InGameTutorial_RotateRoad";
constexpr const char* AnalyticsConfirmedRoad = "InGameTutorial_ConfirmedRoad";
constexpr int kSettleFrames = 3;
} // namespace

REGISTER_COMPONENT(MakePathStep)

Task<> MakePathStep::StartSuggestCardTutorialStep3(int offer) {
    co_await EnterAtOffer(TutorialSteps::MakePath, offer, true);
    co_await SelectCard("_TUT_STEP_4");
    controller->LogTutorialAnalyticsEvent(AnalyticsSelectRoad);
    road = (co_await WaitForCurrentPlacingTurret()).As<Road>();
    if (road) co_await PresentRoad();
    HideFocus();
    if (road) co_await SubStep3_InteractivePlacement();
    co_await While([] { return static_cast<bool>(GameManager::Instance()->DeckItem()); });
    Finish();
}

Task<> MakePathStep::PresentRoad() {
    tile = Approximately(roadPlacementPosition, Vec3(0)) ? road->TryQualifiedPlacing() : roadPlacementPosition;
    road->SetPlacementPosition(roadDragStartPosition);
    ForceInitialRotation();
    camera->ApplySupplementalCameraComposition(camera->Config().pathClicked, road->GetTransform());
    co_await WaitFrames(kSettleFrames);
    screen->SetPlacementStepIndicatorsVisible(false);
}

void MakePathStep::ForceInitialRotation() {
    road->GetTransform()->SetEulerAngles({0, roadInitialYRotation, 0});
    road->CheckDetect();
}

Task<> MakePathStep::SubStep3_InteractivePlacement() {
    const Ref<Button> rotateBtn = screen->targetRotateTurretButton->Value;
    const Ref<Button> confirmBtn = screen->targetConfirmTurretButton->Value;
    bool hasRotated = false;
    rotateBtn->onClick.Subscribe(this, [&] {
        controller->LogTutorialAnalyticsEvent(AnalyticsRotateRoad);
        hasRotated = true;
    });
    const Finally letGo([&] {
        if (rotateBtn) rotateBtn->onClick.Unsubscribe(this);
        if (road) road->Detector()->ClearAdditionalVisualPlacementValidator();
    });
    tiles->SetTutorialTiles({tile}, true);
    road->Detector()->SetAdditionalVisualPlacementValidator(
        [this] { return tiles->HasTileWithin(road->Position(), kOnTileDistance); });

    Start(KeepOnIsland(road));
    std::optional<Stage> shown;
    while (IsHeld(road)) {
        const Stage onTile = hasRotated ? Stage::Confirm : Stage::Rotate;
        const Stage stage = CheckIfInTiles(road) ? onTile : Stage::Drag;
        if (std::exchange(shown, stage) != stage || stage == Stage::Drag) Guide(stage);
        // In every frame, because a refused confirmation switches all three buttons back on.
        screen->SetCancelInteractable(false);
        rotateBtn->SetInteractable(stage == Stage::Rotate);
        confirmBtn->SetInteractable(stage == Stage::Confirm);
        co_await NextFrame();
    }
    hand->Hide();
    // Or they would lie on the new road until it has settled.
    tiles->SetTutorialTilesActive(false);
    if (road) controller->LogTutorialAnalyticsEvent(AnalyticsConfirmedRoad);
}

void MakePathStep::Guide(Stage stage) {
    if (stage == Stage::Drag) return GuideDrag(road, tile);
    if (stage == Stage::Confirm) return GuideConfirm();
    screen->SetTutorialUIPulse(TutorialUIPulseTarget::Rotate);
    screen->ShowGuideText("_TUT_STEP_6", GuidePlace::Bottom);
    hand->ShowArrowAt(screen->targetRotateTurretButtonRT->Value, screen->rotateButtonHandOffset);
}

} // namespace tutorial
