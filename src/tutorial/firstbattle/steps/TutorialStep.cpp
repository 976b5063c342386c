#include "tutorial/firstbattle/steps/TutorialStep.h"

#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/ground/placing/DeckItem.h"
#include "battle/turrets/towers/TurretManager.h"
#include "engine/core/Waits.h"
#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/input/InputManager.h"
#include "foundation/logging/BetterDebug.h"

namespace tutorial {

using namespace battle;

namespace {

constexpr int kFramesToWaitForItem = 10;
constexpr float kInTilesDistance = 0.85f;
/// Cells from the island.
constexpr int kFieldReach = 2;
constexpr float kWayHomeSeconds = 0.3f;

/// Offers queue up, so the newest is not always the one on screen.
bool IsOfferOpen(int offer) {
    const Ref<GameManager> game = GameManager::Instance();
    const int answered = game->totalCardSuggestCount - game->RemainCardSuggestCount();
    return game->GameState() == GameState::SuggestCard && answered + 1 >= offer;
}

} // namespace

void TutorialStep::OnCreated() {
    controller = GetComponent<TutorialController>();
    camera = GetComponent<TutorialCamera>();
    screen = GetComponent<TutorialScreen>();
    hand = GetComponent<TutorialHand>();
    tiles = GetComponent<TutorialTiles>();
}

Task<> TutorialStep::EnterAtOffer(TutorialSteps step, int offer, bool applyCameraComposition) {
    controller->CurreStepsAction = step;
    co_await Until([&] { return controller->CurrentStep() == TutorialSteps::None && IsOfferOpen(offer); });
    controller->EnterTutorialStep(step, {}, applyCameraComposition);
}

Task<> TutorialStep::SelectCard(std::string textKey, int handDelayFrames) {
    screen->ShowGuideText(textKey, GuidePlace::CardSuggest);
    co_await screen->BlockInput(kBlockedFrames);
    screen->ShowMask(screen->targetDeckCardRT->Value);
    // The card can be tapped from now on, also before the hand has come.
    const TaskHandle pointing = Start(PointAtCardAfter(handDelayFrames));
    co_await WaitForClick(screen->targetDeckCardButton->Value);
    pointing.Cancel();
}

Task<> TutorialStep::PointAtCardAfter(int frames) {
    co_await WaitFrames(frames);
    hand->ShowArrowAt(screen->targetDeckCardRT->Value, screen->cardHandOffset);
}

Task<> TutorialStep::WaitForClick(Ref<Button> button, std::function<bool()> giveUp) {
    if (!button) co_return controller->LogTutorialDebug("WaitForClick target button was null");
    bool clicked = false;
    button->onClick.Subscribe(this, [&clicked] { clicked = true; });
    const Finally stopListening([&] {
        if (button) button->onClick.Unsubscribe(this);
    });
    co_await Until([&] { return clicked || (giveUp && giveUp()); });
}

Task<Ref<DeckItem>> TutorialStep::WaitForCurrentPlacingTurret() {
    const Ref<TurretManager> turrets = TurretManager::Instance();
    for (int frame = 0; frame < kFramesToWaitForItem && !turrets->currentPlacingTurret; ++frame)
        co_await NextFrame();
    co_return turrets->currentPlacingTurret ? turrets->currentPlacingTurret->GetComponent<DeckItem>() : nullptr;
}

Task<> TutorialStep::WaitForDragToTile(Ref<DeckItem> item, Vec3 tile, float reach) {
    GuideDrag(item, tile);
    bool touchedNear = false;
    const auto handleTap = [&](Vec3 point) {
        if (touchedNear || Approximately(point, Vec3(0)) || !tiles->IsTapNear(point)) return;
        touchedNear = true;
        BetterDebug::Log("Tutorial tap recognized — stopping drag animation.");
    };
    InputManager::OnHold().Subscribe(this, handleTap);
    const Finally stopListening([this] { InputManager::OnHold().Unsubscribe(this); });

    while (IsHeld(item) && !(touchedNear && tiles->HasTileWithin(item->Position(), reach))) {
        if (!CheckIfInTiles(item)) GuideDrag(item, tile);
        co_await NextFrame();
    }
}

bool TutorialStep::CheckIfInTiles(Ref<DeckItem> item) const {
    return item && tiles->HasTileWithin(item->TargetMove(), kInTilesDistance);
}

bool TutorialStep::IsHeld(Ref<DeckItem> item) {
    return item && !item->IsPlaced();
}

void TutorialStep::MoveDeckItemToWorldStart(Ref<DeckItem> item, Vec3 position) {
    if (!item) return;
    item->SetPlacementPosition(WithY(position, item->Position().y));
    item->CheckDetect();
}

Task<> TutorialStep::KeepOnIsland(Ref<DeckItem> item) {
    const int reach = item->GetDeckItemType() == DeckItemType::ExtraField ? kFieldReach : 0;
    for (const Vec3 start = item->TargetMove(); IsHeld(item); co_await NextFrame()) {
        if (Input::TouchCount() > 0 || LevelManager::Instance()->HasTileWithin(item->TargetMove(), reach)) continue;
        item->DoMove(start, kWayHomeSeconds, Ease::InOutCubic);
    }
}

void TutorialStep::GuideDrag(Ref<DeckItem> item, Vec3 tile) {
    screen->SetTutorialUIPulse(TutorialUIPulseTarget::None);
    screen->ShowGuideText("_TUT_STEP_1", GuidePlace::Bottom);
    hand->DragAnimation(item->TargetMove(), tile);
}

void TutorialStep::GuideConfirm() {
    screen->SetTutorialUIPulse(TutorialUIPulseTarget::Confirm);
    screen->ShowGuideText("_TUT_STEP_2", GuidePlace::Bottom);
    hand->ShowArrowAt(screen->targetConfirmTurretButtonRT->Value, screen->confirmButtonHandOffset);
}

void TutorialStep::HideFocus() {
    hand->Hide();
    screen->HideMask();
}

void TutorialStep::Finish() {
    HideFocus();
    screen->HideGuideText();
    screen->SetTutorialUIPulse(TutorialUIPulseTarget::None);
    screen->SetPlacementStepIndicatorsVisible(true);
    screen->SetCancelInteractable(true);
    tiles->ClearTutorialTiles();
    camera->ExitSupplementalCameraComposition(true);
    controller->ExitTutorialStep(true);
}

} // namespace tutorial
