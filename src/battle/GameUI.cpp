#include "battle/GameUI.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeScaleHandler.h"
#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ground/placing/IPlaclable.h"
#include "battle/hall/MainHall.h"
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/pause/PanelSettingUI.h"
#include "battle/ui/popups/BoardBubble.h"
#include "battle/ui/popups/TurretInfoUI.h"
#include "battle/ui/results/FinishMessageView.h"
#include "battle/ui/results/ReviveUI.h"
#include "battle/ui/rewards/BlueprintDropController.h"
#include "battle/ui/screen/HeaderUI.h"
#include "battle/ui/screen/SideUI.h"
#include "battle/ui/shop/MiniShopUI.h"
#include "battle/ui/waves/WavePreviewInfoUI.h"
#include "battle/ui/waves/WaveUICanvas.h"
#include "data/CurrentSave.h"
#include "data/records/RunningBattle.h"
#include "data/rewards/DataRewardResult.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/config/BuildFacts.h"
#include "foundation/text/Messages.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace battle {

using analytics::AnalyticManager;
using analytics::EventTypes;

namespace {

constexpr double kFinishDelaySeconds = 1;
constexpr Color kRefusalColor = Color::Red();

void SendSwapAnalyticEvent() {
    AnalyticManager::LogEvent(EventTypes::SwapUsed);
}

std::string RefusalMessage() {
    const std::string_view reason = GameManager::Instance()->Refusal();
    const std::string message = Localize(Messages::CantPlaceHere);
    return reason.empty() ? message : message + "\n" + Localize(reason);
}

void SendMoveAnalyticEvent() {
    AnalyticManager::LogEvent(EventTypes::MoveUsed);
}

} // namespace

REGISTER_COMPONENT(GameUI)

void GameUI::InitView() {
    _uiStateMachineController.emplace(this);
    Ref<BlueprintDropController> printDrops = GetComponent<BlueprintDropController>();
    if (!printDrops) printDrops = Owner()->AddComponent<BlueprintDropController>();
    printDrops->Initialize();
    InitPanels();

    WaveManager::Instance()->Subscribe(this, &GameUI::UpdateWaveView);
    UpdateWaveView();
    GameManager::Instance()->Subscribe(this, &GameUI::OnGameStateChanged);
    InitDeveloperButtons();
}

void GameUI::InitPanels() {
    deckUI->InitView();
    headerUI->InitView();
    sideUI->InitView();
    if (panelSettingUI) panelSettingUI->InitView();
    finishMessageView->InitView();
    reviveUI->InitView();
    miniShopUI->InitView();
    waveUICanvas->InitView();
    turretInfoUI->InitView();
    if (wavePreviewInfoUI) wavePreviewInfoUI->InitView();
    if (IsTutorialBattle()) return;
    confirmDeleteUI->InitView();
    cannotPlaceUI->InitView();
}

void GameUI::InitDeveloperButtons() {
    const bool developerBuild = IsDevelopmentBuild();
    if (instantWinBtn) instantWinBtn->SetActive(developerBuild);
    if (superSpeedBtn) superSpeedBtn->SetActive(developerBuild);
    if (!developerBuild) return;

    if (instantWinBtn)
        instantWinBtn->onClick.Subscribe(this, [] { GameManager::Instance()->SetState(GameState::Win); });
    if (superSpeedBtn)
        superSpeedBtn->onClick.Subscribe(this, [] { app::TimeScaleHandler::Instance()->ToggleCheatSuperSpeed(); });
}

void GameUI::EnterState(GameUIState state) {
    _uiStateMachineController.value().EnterState(state);
}

GameUIState GameUI::CurrentUiState() const {
    const UIBaseState* current = _uiStateMachineController ? _uiStateMachineController->CurrentState() : nullptr;
    return current ? current->State() : GameUIState::None;
}

bool GameUI::IsBoardInPlay() const {
    if (wavePreviewInfoUI && wavePreviewInfoUI->IsVisible()) return false;
    const GameState state = GameManager::Instance()->GameState();
    const GameUIState mode = CurrentUiState();
    return (state == GameState::Play && mode == GameUIState::GamePlayState) ||
           (state == GameState::SuggestCard && mode == GameUIState::SelectCardState);
}

void GameUI::OnGameStateChanged() {
    touchShield->SetActive(IsOutOfHand(GameManager::Instance()->GameState()));
    HandleMiscText();
}

void GameUI::HandleMiscText() {
    const GameState state = GameManager::Instance()->GameState();
    const bool hasHint = state == GameState::Move || state == GameState::Swap;
    miscText->SetActive(hasHint);
    miscText->SetText(hasHint ? Localize(state == GameState::Move ? "_DES_MOVE_INFO" : "_DES_SWAP_INFO") : "");
}

Task<> GameUI::PlaceItem() {
    if (!co_await CheckIsDonePlace()) {
        app::ShowToast(RefusalMessage(), kRefusalColor);
        sideUI->SetButtonIntractable(true);
        co_return;
    }
    if (GameManager::Instance()->HasCardInQueue()) co_return;
    GameManager::Instance()->ChangeUIState(GameUIState::GamePlayState);
}

Task<bool> GameUI::CheckIsDonePlace() {
    const Ref<GameManager> game = GameManager::Instance();
    if (game->isInMoveState && CurrentUiState() == GameUIState::PlacementState) SendMoveAnalyticEvent();

    if (CurrentUiState() == GameUIState::PlacementSwap) {
        const bool swapped = game->SwapTurrets();
        SendSwapAnalyticEvent();
        co_return swapped;
    }
    if (!game->DeckItem() || !game->DeckItem()->CanPlace()) co_return false;

    const Completion<bool> placed;
    game->PlaceDeckItem([placed](bool result) { placed.TrySet(result); });
    co_return co_await placed;
}

void GameUI::ShowFinishScreen(bool isWin, const DataRewardResult& result, bool isChestAvailable) {
    Start(ShowFinishScreenAfterPause(isWin, result, isChestAvailable));
}

Task<> GameUI::ShowFinishScreenAfterPause(bool isWin, DataRewardResult result, bool isChestAvailable) {
    if (!IsTutorialBattle() && CurrentProgression().lastUnlockedChapter == 0)
        Device().preferences->SetInt(FinishMessageView::kRateUsKey, 1);
    HideUiForFinish();
    co_await RealSeconds(kFinishDelaySeconds);
    // The page lists every print, so none goes on flying behind it.
    GetComponent<BlueprintDropController>()->SetEnabled(false);

    const int kills = EnemyManager::Instance()->TotalKill();
    const int waveNumber = WaveManager::Instance()->CurrentWaveIndex() + 1;
    co_await finishMessageView->Show(kills, waveNumber, isWin, result, isChestAvailable);
}

void GameUI::HideUiForFinish() {
    HideAbilityUi();
    HideSideUI();
    ForceHideDeckUI();
    HideHeaderUi();
    HideBoardPopups();
    const Ref<LevelManager> level = LevelManager::Instance();
    if (level && level->MainHall()) level->MainHall()->HideHealthBar();
}

void GameUI::ShowRevivePanel() {
    reviveUI->Show();
}

bool GameUI::CanRevive() const {
    return reviveUI->CanRevive();
}

void GameUI::CloseRevivePanel() {
    reviveUI->OnTimerEnd();
}

void GameUI::ShowMiniShop(std::function<void()> onClose) {
    miniShopUI->Show(std::move(onClose));
}

void GameUI::ActivePanelSetting() {
    if (panelSettingUI) panelSettingUI->Show(true);
}

} // namespace battle
