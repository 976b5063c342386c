// The operations that the manager passes on to the components beside it and to the board services.
#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/BattleCamera.h"
#include "battle/camera/CameraController.h"
#include "battle/cards/CardOffers.h"
#include "battle/cards/CardPlacement.h"
#include "battle/cards/TowerSwap.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattleBoot.h"
#include "battle/flow/BattleEnd.h"
#include "battle/flow/BattlePowers.h"
#include "battle/flow/input/BoardInput.h"
#include "battle/flow/input/DragManager.h"
#include "battle/ground/placing/IPlaclable.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/powers/AbilityButton.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/screen/SideUI.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

const ChapterConfig* GameManager::CurrentChapter() const {
    return boot->CurrentChapter();
}

bool GameManager::IsBooted() const {
    return boot->IsDone();
}

// The camera and the board services.

Ref<Camera> GameManager::MainCamera() const {
    return camera->MainCamera();
}

Ref<CameraController> GameManager::CameraController() const {
    return camera->Controller();
}

void GameManager::FocusOnSelectedDeckItem(Ref<Component> item, GameplayCameraCompositionEvent event) {
    camera->LookAt(event, item->GetTransform()->Position());
}

void GameManager::FocusOnWavePreview(Vec3 position) {
    camera->Focus(GameplayCameraCompositionEvent::WavePreview, position);
}

void GameManager::ShowWholeBoard() {
    camera->ShowWholeBoard();
}

void GameManager::FocusOnWaveIndicator(Vec3 position, Vec2 viewportDirection) {
    camera->FocusOnWaveIndicator(position, viewportDirection);
}

void GameManager::LockCamera() {
    cameraService->ChangeState(ECameraState::Locked);
}

void GameManager::UnlockCamera() {
    cameraService->ChangeState(ECameraState::Normal);
}

bool GameManager::IsDragHold() const {
    return dragService->IsDragHolds();
}

void GameManager::UpdateDragState(bool isDragging) {
    if (isDragging)
        dragService->SetAsStartDrag();
    else
        dragService->SetAsEndDrag();
}

void GameManager::EnableDraggingItem() {
    dragService->SetIsDraggingItem(true);
}

void GameManager::DisableDraggingItem() {
    dragService->SetIsDraggingItem(false);
}

// Placing cards.

Ref<IPlaclable> GameManager::DeckItem() const {
    return deckService->DeckItem();
}

void GameManager::SetDeckItem(Ref<IPlaclable> item) {
    // Or this item would be judged where the last one was heading.
    deckService->ClearCurrentDeckPos();
    deckService->SetDeckItem(item);
}

Ref<DeckItem> GameManager::CreateDeckItem(const Prefab& item, Vec3 position) {
    return CreateDeckItem(item, position, kNoRotation, true);
}

Ref<DeckItem> GameManager::CreateDeckItem(const Prefab& item, Vec3 position, Quat rotation, bool searchPlacement) {
    return placement->ItemCreation(item, position, rotation, searchPlacement);
}

Ref<DeckItem> GameManager::CreateSpike(const Prefab& item, Vec3 position) {
    return placement->CreateSpike(item, position);
}

Ref<DeckItem> GameManager::CreateExtraRange(const Prefab& item, Vec3 position) {
    return placement->CreateExtraRange(item, position);
}

void GameManager::PlaceDeckItem(std::function<void(bool)> onResult, bool force) {
    placement->PlaceDeckItem(std::move(onResult), force);
}

bool GameManager::CanConfirm() const {
    if (GameState() == GameState::Swap) return swap->CanSwap();
    return DeckItem() && DeckItem()->CanPlace();
}

std::string_view GameManager::Refusal() const {
    if (GameState() == GameState::Swap) return swap->Refusal();
    return DeckItem() ? DeckItem()->Refusal() : Refusals::NoTower;
}

void GameManager::AnimatedRotatePlace() {
    placement->AnimatedRotatePlace();
}

void GameManager::CancelDeckItem() {
    placement->CancelDeckItem();
}

void GameManager::SelectFlag() {
    placement->SelectFlag();
}

void GameManager::SetExtraField(std::vector<Vec3> tiles) {
    LevelManager::Instance()->SetTiles(std::move(tiles));
    ++TurretManager::Instance()->extraFieldCounter;
}

void GameManager::GenericScaleAnimation(Ref<Transform> target, Vec3 scale, float duration, Ease ease) {
    TweenUtils::DOKill(target);
    TweenUtils::DOScaleFrom(target, scale, duration, 0.0f, {.ease = ease, .useUnscaledTime = true});
}

// Placed items and the input modes.

void GameManager::ChangeUIState(GameUIState mode) {
    input->ChangeUIState(mode);
}

bool GameManager::HasSelectedDeckItem() const {
    return input->HasSelectedDeckItem();
}

void GameManager::DeselectDeckItem() {
    input->DeselectDeckItem();
}

void GameManager::SwapDeckItem() {
    swap->SwapDeckItem();
}

bool GameManager::SwapTurrets() {
    return swap->SwapTurrets();
}

void GameManager::MoveDeckItem(Ref<BaseTurret> turret) {
    placement->MoveDeckItem(turret);
}

// Card offers.

int GameManager::RemainCardSuggestCount() const {
    return offers->RemainCardSuggestCount();
}

void GameManager::SuggestCards() {
    offers->SuggestCards();
}

void GameManager::ShowSuggestCards() {
    offers->ShowSuggestCards();
}

void GameManager::DoneSuggestCard() {
    offers->DoneSuggestCard();
    if (!HasCardInQueue()) camera->Controller()->ReturnToOwnView();
}

void GameManager::RefreshCards() {
    offers->RefreshCards();
}

void GameManager::ShowCheatSuggestCards(const std::vector<std::string>& keys) {
    offers->ShowCheatSuggestCards(keys);
}

// Abilities and boosters.

const std::vector<Ref<BaseAbility>>& GameManager::SelectedAbilities() const {
    return powers->SelectedAbilities();
}

const std::vector<Ref<BaseBooster>>& GameManager::SelectedBoosters() const {
    return powers->SelectedBoosters();
}

void GameManager::SelectAbility(AbilityType type) {
    powers->SelectAbility(type);
}

void GameManager::CancelSelectedAbiliy(AbilityType type) {
    powers->CancelSelectedAbiliy(type);
}

void GameManager::SelectBooster(BoosterType type) {
    powers->SelectBooster(type);
}

void GameManager::ResetAbilitiesCooldown() {
    for (const Ref<AbilityButton>& button : SideUI::Instance()->GetAbilityUI()->AbilityButtons())
        button->ResetCooldownTimer();
}

void GameManager::DeactivateAbilities() {
    powers->DeactivateAbilities();
}

// The end and the revive.

float GameManager::ReviveDamage() const {
    return end->ReviveDamage();
}

std::vector<Ref<IKillable>> GameManager::FindExistingEnemies() const {
    return EnemyManager::Instance()->AllEnemies();
}

void GameManager::InstantKillAllEnemies() {
    BattleEnd::InstantKillAllEnemies();
}

bool GameManager::IsMainhallAlive() const {
    return LevelManager::Instance()->IsMainHallAlive();
}

void GameManager::LogMainHallDestruction() const {
    BattleAnalytics::LogMainHallDestruction();
}

void GameManager::LogChapterAbort() const {
    BattleAnalytics::LogChapterAbort();
}

} // namespace battle
