#include "battle/GameManager.h"

#include "analytics/AnalyticManager.h"
#include "battle/camera/BattleCamera.h"
#include "battle/cards/CardOffers.h"
#include "battle/cards/CardPlacement.h"
#include "battle/cards/TowerSwap.h"
#include "battle/flow/BattleBoot.h"
#include "battle/flow/BattleEnd.h"
#include "battle/flow/BattlePowers.h"
#include "battle/flow/GameTimer.h"
#include "battle/flow/GameUIState.h"
#include "battle/flow/input/BoardInput.h"
#include "battle/flow/input/DragManager.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/design/remote/DeviceConfig.h"
#include "data/records/RunningBattle.h"
#include "engine/Application.h"
#include "foundation/services/AppServiceLocator.h"
#include "monetization/recording/SmartLookInit.h"
#include "platform/Platform.h"
#include "platform/Window.h"

namespace battle {

using analytics::AnalyticManager;
using analytics::EventTypes;

namespace {

bool StopsTime(GameState state) {
    switch (state) {
    case GameState::None:
    case GameState::Play:
    case GameState::PlayAfterRevive:
    case GameState::Win:
        return false;
    default:
        return true;
    }
}

void ShowTowersAsSelectable() {
    for (const Ref<BaseTurret>& turret : TurretManager::Instance()->Turrets())
        turret->PlaySelectableIdleAnimation();
}

} // namespace

REGISTER_COMPONENT(GameManager)

void GameManager::OnCreated() {
    Instance(); // from now on `IsExist` tells the rest of the game that a battle runs
    if (isTutorial) SetTutorialBattle(this);
    dragManager = AppServiceLocator::Get<battle::DragManager>();
    dragService = AppServiceLocator::Get<IDragService>();
    deckService = AppServiceLocator::Get<IDeckService>();
    cameraService = AppServiceLocator::Get<ICameraService>();
    selectionService = AppServiceLocator::Get<ISelectionService>();

    // The services outlive a battle, which may have been left in mid-drag.
    dragService->SetAsEndDrag();
    dragService->SetIsDraggingItem(false);
    deckService->ClearCurrentDeckPos();
}

void GameManager::OnEnabled() {
    const Ref<GameTimer> timer = GameTimer::Instance();
    if (!timer) return BetterDebug::LogError("Game Timer is null!");
    timer->ResetTime();
    timer->StartCount();
    const int sleepMode = AppData::Instance()->GetSleepTimeoutMode();
    Device().window->SetKeepAwake(sleepMode == SleepTimeoutConfig::GetNeverSleepMode());
}

void GameManager::OnFirstFrame() {
    Subscribe(this, &GameManager::OnChangeState);
    boot->Begin();
}

void GameManager::OnFrame() {
    dragManager->UpdateDrag(CurrentSpawnedItem);
}

void GameManager::OnDisabled() {
    input->RemoveInputListeners();
    Device().window->SetKeepAwake(false);
}

void GameManager::OnAppFocus(bool hasFocus) {
    if (!trackApplicationFocusChanges) return;
    AnalyticManager::LogEvent(hasFocus ? EventTypes::ApplicationFocusGained : EventTypes::ApplicationFocusLost);
}

void GameManager::OnAppQuit() {
    AnalyticManager::LogEvent(EventTypes::ApplicationQuit);
    monetization::SmartLookInit::StopRecording();
}

void GameManager::SetState(battle::GameState state) {
    if (IsChapterEnd()) return;
    const bool answersFall = state == GameState::PlayAfterRevive || IsOutOfHand(state);
    if (GameState() == GameState::ReviveConfirmation && !answersFall) return;
    gameState.SetValue(state);
}

void GameManager::OnChangeState() {
    BetterDebug::Log("Game State =>  {}", GameState());
    UnlockCamera();
    standstill = StopsTime(GameState()) ? app::TimeScaleHandler::HoldTime() : app::TimeHold();
    if (IsOutOfHand(GameState())) TakeOutOfHand();

    switch (GameState()) {
    case GameState::Play:
        EnterPlay();
        break;
    case GameState::Win:
    case GameState::Lose:
        BattleBilling::Close();
        end->Begin(GameState() == GameState::Win);
        break;
    case GameState::Edit:
        input->InputState_Edit();
        break;
    case GameState::SuggestCard:
        powers->CancelAimedAbility();
        input->InputState_Play();
        break;
    case GameState::Swap:
        input->InputState_Swap();
        ShowTowersAsSelectable();
        break;
    case GameState::Move:
        input->InputState_Move();
        ShowTowersAsSelectable();
        break;
    case GameState::PlayAfterRevive:
        end->Revive();
        SetState(GameState::Play);
        break;
    case GameState::None:
    case GameState::Pause:
    case GameState::ReviveConfirmation:
    case GameState::EditFlag:
        break;
    }

    if (input->HasSelectedDeckItem()) input->DeselectDeckItem();
}

/// The screen takes no more touches for the battle (`GameUI`), so nothing may stay open or aimed there.
void GameManager::TakeOutOfHand() {
    powers->CancelAimedAbility();
    if (input->HasSelectedDeckItem()) input->DeselectDeckItem();
    ChangeUIState(GameUIState::GamePlayState);
}

void GameManager::EnterPlay() {
    if (offers->IsOfferDue()) return offers->ShowSuggestCards();
    CardPlacement::StopMoveAnimations();
    app::TimeScaleHandler::Instance()->ApplyPreferredGameSpeed();
    input->InputState_Play();
}

} // namespace battle
