// The requests that GameUI hands on to one of its panels.
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/flow/waves/WaveManager.h"
#include "battle/ui/hand/DeckUI.h"
#include "battle/ui/popups/BoardBubble.h"
#include "battle/ui/popups/TurretInfoUI.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/screen/GameCloudHandlerUI.h"
#include "battle/ui/screen/HeaderUI.h"
#include "battle/ui/screen/SideUI.h"
#include "battle/ui/waves/WavePreviewInfoUI.h"
#include "battle/ui/waves/WavePreviewRowData.h"
#include "battle/ui/waves/WaveUICanvas.h"
#include "data/records/RunningBattle.h"

namespace battle {

namespace {

constexpr float kConfirmDeleteLift = 0.75f;
constexpr float kCannotPlaceLift = 2;

} // namespace

void GameUI::PartClouds() {
    GameCloudHandlerUI::Instance()->Init();
}

void GameUI::UpdateWaveView() {
    headerUI->UpdateWaveView(WaveManager::Instance()->CurrentWaveIndex() + 1);
}

void GameUI::UpdateXpSlider(float value) {
    headerUI->UpdateXPSlider(value);
}

void GameUI::SetXpSllider(float value) {
    headerUI->SetXpSlider(value);
}

void GameUI::ResetXpSlider() {
    headerUI->ResetXpSlider();
}

void GameUI::RefreshCardCounter(int count) {
    headerUI->UpdateCounter(count);
}

void GameUI::AddCoin(float amount) {
    headerUI->AddCoin(amount);
}

void GameUI::ChangeCoinValue(float value) {
    headerUI->UpdateCoin(value);
}

void GameUI::UpdateHeaderCurrency() {
    headerUI->UpdateCurrency();
}

Ref<Transform> GameUI::GetXpSliderTransform() const {
    return headerUI->GetXpSliderTransform();
}

Ref<Transform> GameUI::GetCoinBarTransform() const {
    return headerUI->CoinTarget();
}

void GameUI::HideHeaderUi() {
    headerUI->ForceHide();
}

void GameUI::ShowAbilityUi() {
    sideUI->ShowAbilityUi();
}

void GameUI::HideAbilityUi() {
    sideUI->HideAbilityUi();
}

void GameUI::SetSideUI(bool show, bool cancelIntractable) {
    sideUI->ShowConfirmButton(show, cancelIntractable);
}

void GameUI::HideSideUI() {
    sideUI->ForceHide();
}

void GameUI::ShowSideUI() {
    sideUI->ForceShow();
}

void GameUI::SetPlacementButtonState(bool okVisible) {
    sideUI->SetOkButtonState(okVisible);
}

void GameUI::DisableCancelSideUI() {
    sideUI->SetCancelButtonIntractive(false);
}

void GameUI::InitAbility(const std::vector<Ref<BaseAbility>>& abilities) {
    sideUI->InitAbility(abilities);
}

void GameUI::InitBooster(const std::vector<BoosterType>& boosters, const std::vector<Sprite>& pictures) {
    sideUI->InitBooster(boosters, pictures);
}

void GameUI::UpdateSelectedAbility(AbilityType type) {
    sideUI->UpdateSelectedAbility(type);
}

void GameUI::ResetAbilityButtons() {
    sideUI->ResetAbilityButtons();
}

void GameUI::ActiveAbility(AbilityType type) {
    sideUI->ActiveAbility(type);
}

void GameUI::DeactivateAbilities() {
    GameManager::Instance()->DeactivateAbilities();
}

bool GameUI::SavePowers(SaveChapterModel& run) const {
    return sideUI->GetAbilityUI()->Save(run);
}

void GameUI::RestorePowers(const SaveChapterModel& run) {
    sideUI->GetAbilityUI()->Restore(run);
}

void GameUI::UpdateDeck(std::vector<std::shared_ptr<BaseItemData>> cards) {
    HideBoardPopups();
    deckUI->UpdateView(std::move(cards));
}

void GameUI::ForceHideDeckUI() {
    deckUI->Hide();
}

void GameUI::HideBoardPopups() {
    HideTurretInfoPanel();
    HideConfirmDeletePanel();
    HideCannotPlacePanel();
}

void GameUI::ShowTurretInfoPanel(const TurretDataDto& data) {
    turretInfoUI->UpdateView(data);
}

void GameUI::HideTurretInfoPanel() {
    turretInfoUI->Hide();
}

void GameUI::SetTurretInfoPosition(Vec3 position) {
    turretInfoUI->SetAnchorPosition(position);
}

void GameUI::ShowConfirmDeletePanel() {
    if (IsTutorialBattle()) return;
    confirmDeleteUI->UpdateView();
    SetConfirmDeletePosition(confirmDeleteUI->GetTransform()->Position());
}

void GameUI::HideConfirmDeletePanel() {
    confirmDeleteUI->Hide();
}

void GameUI::SetConfirmDeletePosition(Vec3 position) {
    confirmDeleteUI->GetTransform()->SetPosition(position + kUp * kConfirmDeleteLift);
}

void GameUI::ShowCannotPlacePanel() {
    if (IsTutorialBattle() || cannotPlaceUI->IsShown()) return;
    cannotPlaceUI->UpdateView();
}

void GameUI::HideCannotPlacePanel() {
    cannotPlaceUI->Hide();
}

void GameUI::SetCannotPlacePosition(Vec3 position) {
    cannotPlaceUI->GetTransform()->SetPosition(position + kUp * kCannotPlaceLift);
}

void GameUI::ShowWaveStartBanner(BossType boss) {
    using enum WaveIncomingType;
    waveUICanvas->ShowWaveBanner(boss == BossType::None ? EnemyIncoming : BossIncoming, boss);
}

void GameUI::ShoeWaveCompleteBanner(BossType boss) {
    using enum WaveIncomingType;
    waveUICanvas->ShowWaveBanner(boss == BossType::None ? EnemyWaveCompleted : BossWaveCompleted, boss);
}

bool GameUI::ShowWavePreviewInfo(const std::vector<WavePreviewRowData>& rows, Vec3 position, bool showEarlyCallText) {
    if (rows.empty()) return false;
    if (!wavePreviewInfoUI) {
        BetterDebug::LogWarning("GameUI: WavePreviewInfoUI is not assigned. Assign the scene WavePreviewInfoUI object "
                                "to GameUI.wavePreviewInfoUI.");
        return false;
    }
    if (!wavePreviewInfoUI->HasRequiredReferences()) {
        BetterDebug::LogWarning("GameUI: WavePreviewInfoUI is missing required references. Assign its root, row "
                                "parent, row templates and early-call text rectangle.");
        return false;
    }
    PlaceWavePreview(position, static_cast<int>(rows.size()));
    wavePreviewInfoUI->UpdateView(rows, showEarlyCallText);
    return wavePreviewInfoUI->ActiveRowCount() > 0;
}

bool GameUI::HasRoomForWavePreview() const {
    return wavePreviewInfoUI && wavePreviewInfoUI->HasRoom();
}

void GameUI::SetWavePreviewInfoPosition(Vec3 position) {
    if (wavePreviewInfoUI) PlaceWavePreview(position, wavePreviewInfoUI->ActiveRowCount());
}

void GameUI::PlaceWavePreview(Vec3 position, int rowCount) {
    const auto extraRows = static_cast<float>(std::max(rowCount - 1, 0));
    const float lift = wavePreviewHeightOffset + wavePreviewBaseHeight + wavePreviewHeightPerRow * extraRows;
    wavePreviewInfoUI->GetTransform()->SetPosition(position + kUp * lift);
}

void GameUI::HideWavePreviewInfo() {
    if (wavePreviewInfoUI) wavePreviewInfoUI->Hide();
}

void GameUI::HideWavePreviewInfoImmediate() {
    if (wavePreviewInfoUI) wavePreviewInfoUI->HideImmediate();
}

void GameUI::HideWavePreviewEarlyCallText() {
    if (wavePreviewInfoUI) wavePreviewInfoUI->HideEarlyCallTextAnimated();
}

bool GameUI::IsWavePreviewTransform(Ref<Transform> other) const {
    return wavePreviewInfoUI && wavePreviewInfoUI->ContainsTransform(other);
}

} // namespace battle
