#include "tutorial/firstbattle/steps/ExtraFieldStep.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ground/placing/DeckItem.h"
#include "battle/ui/waves/WaveLoadingView.h"
#include "engine/core/Waits.h"
#include "engine/scene/Registry.h"
#include "engine/ui/controls/Button.h"

namespace tutorial {

using namespace battle;

namespace {
constexpr const char* AnalyticsSelectExtraField = "InGameTutorial_SelectExtraField";
constexpr const char* AnalyticsExtraFieldConfirmed = "InGameTutorial_ExtraFieldConfirmed";
constexpr int kSettleFrames = 3;
constexpr float kArrivalDistance = 0.01f;
} // namespace

REGISTER_COMPONENT(ExtraFieldStep)

Task<> ExtraFieldStep::StartSuggestCardTutorialStep4(int offer) {
    co_await EnterAtOffer(TutorialSteps::ExtraField, offer, false);
    screen->SetPlacementStepIndicatorsVisible(false);
    co_await SelectCard("_TUT_STEP_8");
    controller->LogTutorialAnalyticsEvent(AnalyticsSelectExtraField);

    const Ref<GameManager> game = GameManager::Instance();
    game->EnableDraggingItem();
    game->LockCamera(); // first, for it stops a moving camera
    FrameField();
    const Ref<WaveLoadingView> nextWave = WaveManager::Instance()->WaveLoadingView();
    if (nextWave) nextWave->DisableRayCastTargets();
    const Ref<DeckItem> field = co_await WaitForCurrentPlacingTurret();
    if (IsHeld(field)) co_await DragField(field);
    game->UnlockCamera();
    if (nextWave) nextWave->EnableRayCastTargets();
    game->DisableDraggingItem();

    co_await WaitForExtraFieldConfirmClick(field);
    Finish();
}

void ExtraFieldStep::FrameField() {
    if (camera->Config().extraField.enabled)
        camera->ApplyActiveTutorialCameraComposition({});
    else
        camera->ZoomOutOnceForExtraFieldSelection();
}

Task<> ExtraFieldStep::DragField(Ref<DeckItem> field) {
    MoveDeckItemToWorldStart(field, extraFieldDragStartPosition);
    Start(KeepOnIsland(field));
    GameUI::Instance()->HideSideUI();
    co_await WaitFrames(kSettleFrames);
    HideFocus();
    tiles->PreparePlacementTiles(extraFieldPlacementPositions, extraFieldDragEndPosition, true);
    if (field) co_await WaitForDragToTile(field, extraFieldDragEndPosition, kArrivalDistance);
    GameUI::Instance()->ShowSideUI();
}

Task<> ExtraFieldStep::WaitForExtraFieldConfirmClick(Ref<DeckItem> field) {
    std::optional<bool> wasValid;
    while (IsHeld(field)) {
        const bool isValid = CheckExtraFieldCanConfirm(field);
        if (std::exchange(wasValid, isValid) != isValid) {
            GameUI::Instance()->SetSideUI(isValid, false);
            if (isValid) GuideConfirm();
        }
        if (!isValid) GuideDrag(field, extraFieldDragEndPosition);
        screen->SetCancelInteractable(false);
        co_await NextFrame();
    }
    if (wasValid == true) controller->LogTutorialAnalyticsEvent(AnalyticsExtraFieldConfirmed);
}

bool ExtraFieldStep::CheckExtraFieldCanConfirm(Ref<DeckItem> field) const {
    // A field that has set off for another cell would be placed there.
    return CheckIfInTiles(field) && tiles->HasTileWithin(field->Position(), kOnTileDistance) && field->CanPlace();
}

} // namespace tutorial
