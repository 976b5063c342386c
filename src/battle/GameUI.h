#pragma once

#include "battle/turrets/towers/TurretDataDto.h"
#include "battle/ui/screen/modes/UIStateMachineController.h"
#include "data/enums/DeckItemTypes.h"
#include "data/enums/EnemyTypes.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace data {
struct BaseItemData;
struct DataRewardResult;
struct SaveChapterModel;
} // namespace data

namespace battle {

class BaseAbility;
class CannotPlaceUI;
class ConfirmDeleteUI;
class DeckUI;
class FinishMessageView;
class HeaderUI;
class MiniShopUI;
class PanelSettingUI;
class ReviveUI;
class SideUI;
class TurretInfoUI;
class WavePreviewInfoUI;
class WaveUICanvas;
struct WavePreviewRowData;

/// The root of the battle screen, and the one object through which the battle talks to it. It hands each request to
/// the panel that serves it.
class GameUI : public SceneSingleton<GameUI>, public IUIView {
public:
    void InitView() override;
    /// Only for `GameManager::ChangeUIState`, which also arms the mode's input.
    void EnterState(GameUIState state);
    GameUIState CurrentUiState() const;
    /// Nothing is being placed, aimed or looked at, and no window is open.
    bool IsBoardInPlay() const;

    Ref<SideUI> GetSideUI() const { return sideUI; }
    Ref<DeckUI> GetDeckUI() const { return deckUI; }
    Ref<HeaderUI> GetHeaderUI() const { return headerUI; }
    Ref<TurretInfoUI> GetTurretInfoUI() const { return turretInfoUI; }

    /// Uncovers the board.
    void PartClouds();

    // The header.
    void UpdateWaveView();
    void UpdateXpSlider(float value);
    /// Fills the bar, then starts it again from empty.
    void SetXpSllider(float value);
    void ResetXpSlider();
    void RefreshCardCounter(int count);
    void AddCoin(float amount);
    void ChangeCoinValue(float value);
    void UpdateHeaderCurrency();
    void UpdateCurrency() { UpdateHeaderCurrency(); }
    Ref<Transform> GetXpSliderTransform() const;
    Ref<Transform> GetCoinBarTransform() const;
    void HideHeaderUi();

    // The side bar.
    void ShowAbilityUi();
    void HideAbilityUi();
    /// Shows the confirm buttons in their tutorial form, or hides them.
    void SetSideUI(bool show, bool cancelIntractable);
    void HideSideUI();
    void ShowSideUI();
    void SetPlacementButtonState(bool okVisible);
    void DisableCancelSideUI();
    void InitAbility(const std::vector<Ref<BaseAbility>>& abilities);
    void InitBooster(const std::vector<BoosterType>& boosters, const std::vector<Sprite>& pictures);
    void UpdateSelectedAbility(AbilityType type);
    void ResetAbilityButtons();
    void ActiveAbility(AbilityType type);
    void DeactivateAbilities();
    /// The abilities' upgrades and all cooldowns, as an unfinished run keeps them. False without two ability buttons.
    bool SavePowers(SaveChapterModel& run) const;
    void RestorePowers(const SaveChapterModel& run);

    // The hand.
    void UpdateDeck(std::vector<std::shared_ptr<BaseItemData>> cards);
    void ForceHideDeckUI();

    // The popups over the board.
    void ShowTurretInfoPanel(const TurretDataDto& data);
    void HideTurretInfoPanel();
    void SetTurretInfoPosition(Vec3 position);
    void ShowConfirmDeletePanel();
    void HideConfirmDeletePanel();
    void SetConfirmDeletePosition(Vec3 position);
    void ShowCannotPlacePanel();
    void HideCannotPlacePanel();
    void SetCannotPlacePosition(Vec3 position);

    // Waves.
    void ShowWaveStartBanner(BossType boss);
    void ShoeWaveCompleteBanner(BossType boss);
    /// Whether the preview now shows a row.
    bool ShowWavePreviewInfo(const std::vector<WavePreviewRowData>& rows, Vec3 position, bool showEarlyCallText);
    bool HasRoomForWavePreview() const;
    void SetWavePreviewInfoPosition(Vec3 position);
    void HideWavePreviewInfo();
    void HideWavePreviewInfoImmediate();
    void HideWavePreviewEarlyCallText();
    bool IsWavePreviewTransform(Ref<Transform> other) const;

    /// What the ok button does: places the held item or swaps the chosen towers, and says so when it cannot.
    Task<> PlaceItem();

    // The end of the battle, the shop and the pause.
    void ShowFinishScreen(bool isWin, const DataRewardResult& result, bool isChestAvailable);
    void HideUiForFinish();
    void ShowRevivePanel();
    bool CanRevive() const;
    void CloseRevivePanel();
    void ShowMiniShop(std::function<void()> onClose = {});
    void ActivePanelSetting();

private:
    void InitPanels();
    void InitDeveloperButtons();
    void OnGameStateChanged();
    void HandleMiscText();
    void HideBoardPopups();
    Task<bool> CheckIsDonePlace();
    Task<> ShowFinishScreenAfterPause(bool isWin, DataRewardResult result, bool isChestAvailable);
    void PlaceWavePreview(Vec3 position, int rowCount);

    Ref<ReviveUI> reviveUI;
    Ref<TurretInfoUI> turretInfoUI;
    OptionalRef<WavePreviewInfoUI> wavePreviewInfoUI;
    float wavePreviewBaseHeight = 1.5f;
    float wavePreviewHeightPerRow = 0.5f;
    float wavePreviewHeightOffset = 0;
    Ref<ConfirmDeleteUI> confirmDeleteUI;
    Ref<CannotPlaceUI> cannotPlaceUI;
    OptionalRef<PanelSettingUI> panelSettingUI;
    Ref<DeckUI> deckUI;
    Ref<HeaderUI> headerUI;
    Ref<SideUI> sideUI;
    Ref<MiniShopUI> miniShopUI;
    Ref<FinishMessageView> finishMessageView;
    Ref<WaveUICanvas> waveUICanvas;
    /// For developer builds only.
    OptionalRef<Button> instantWinBtn;
    OptionalRef<Button> superSpeedBtn;
    Ref<Text> miscText;
    /// Over all that acts on the battle, and under the windows.
    Ref<SceneObject> touchShield;
    FIELDS(reviveUI, turretInfoUI, wavePreviewInfoUI, wavePreviewBaseHeight, wavePreviewHeightPerRow,
           wavePreviewHeightOffset, confirmDeleteUI, cannotPlaceUI, panelSettingUI, deckUI, headerUI, sideUI,
           miniShopUI, finishMessageView, waveUICanvas, instantWinBtn, superSpeedBtn, miscText, touchShield)

    std::optional<UIStateMachineController> _uiStateMachineController;
};

} // namespace battle
