#include "battle/cards/CardPlacement.h"

#include "battle/BattleLesson.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/camera/BattleCamera.h"
#include "battle/cards/TowerSwap.h"
#include "battle/ground/placing/DeckService.h"
#include "battle/ground/placing/DragService.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "battle/turrets/items/ExtraRange.h"
#include "battle/turrets/items/FlagPosition.h"
#include "battle/turrets/items/ISpawnPoint.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "battle/turrets/towers/TurretManager.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

constexpr double kFlagSeconds = 0.5;
/// The tutorial's offer whose tower the camera closes in on.
constexpr int kFramedTutorialOffer = 5;
/// The one whose tower the tutorial sets down itself.
constexpr int kSecondTurretOffer = 3;

bool IsUnset(Vec3 position) {
    return Approximately(position, Vec3(0));
}

/// An item is judged, and registered, where it is heading.
void FinishMotion(Ref<IPlaclable> item) {
    TweenUtils::DOKill(item->GetTransform(), true);
}

std::optional<Vec3> FindTowerFor(const Prefab& extraRange) {
    const Ref<SceneObject> sampleObject = extraRange.InstantiateInactive();
    sampleObject->Destroy();
    const Ref<ExtraRange> sample = sampleObject->GetComponent<ExtraRange>();
    const Vec3 center = sample->GetCameraCenterOnBoard();

    std::optional<Vec3> nearest;
    for (const Ref<BaseTurret>& turret : TurretManager::Instance()->Turrets()) {
        if (!sample->CanAttachTo(turret)) continue;
        if (!nearest || Distance(turret->Position(), center) < Distance(*nearest, center)) nearest = turret->Position();
    }
    return nearest;
}

} // namespace

REGISTER_COMPONENT(CardPlacement)

Ref<DeckItem> CardPlacement::ItemCreation(const Prefab& prefab, Vec3 position, Quat rotation, bool searchPlacement) {
    const Ref<DeckItem> item = prefab.Instantiate<DeckItem>(position, rotation);
    game->SetDeckItem(item);
    item->SetMainCamera(game->MainCamera());
    if (const Ref<Road> road = item.As<Road>()) road->ChangeDetectorState(true);
    item->Init();
    item->SetActive(true);
    TurretManager::Instance()->currentPlacingTurret = item->Owner();
    AnimateSpawnedDeckItem(item);
    BeginEditing();

    const bool searches = searchPlacement && IsUnset(position);
    if (searches) item->TryQualifiedPlacing();
    const bool isExtraField = item->GetDeckItemType() == DeckItemType::ExtraField;
    if (searchPlacement) camera->FocusOnNewItem(item->Position(), isExtraField, searches);

    const Ref<BaseTurret> turret = item.As<BaseTurret>();
    if (!turret || LevelManager::Instance()->isRestoring) return item;
    if (game->IsTutorial()) GuideTutorial(turret);
    if (turret->ShouldFaceRoadDuringPlacement()) turret->RotateTowardsNearestRoad();
    return item;
}

Ref<DeckItem> CardPlacement::CreateSpike(const Prefab& prefab, Vec3 position) {
    if (!IsUnset(position)) return ItemCreation(prefab, position, kNoRotation, true);
    const Vec3 spot = WithY(PathManager::Instance()->GetlastRoadPosition(), 0);
    const Ref<DeckItem> spike = ItemCreation(prefab, spot, kNoRotation, true);
    if (!spike->CanPlace()) spike->TryQualifiedPlacing(); // another trap lies there
    camera->FocusOnNewItem(spike->Position(), false, true);
    return spike;
}

Ref<DeckItem> CardPlacement::CreateExtraRange(const Prefab& prefab, Vec3 position) {
    const std::optional<Vec3> spot = IsUnset(position) ? FindTowerFor(prefab) : position;
    const Ref<DeckItem> range = ItemCreation(prefab, spot.value_or(Vec3(0)), kNoRotation, !spot);
    camera->FocusOnNewItem(range->Position(), false, true); // the nearest tower may be out of view
    return range;
}

void CardPlacement::MoveDeckItem(Ref<BaseTurret> turret) {
    FinishMotion(turret);
    turret->SetPlacementCheckerState(true);
    turret->SetIsPlaced(false);
    game->SetDeckItem(turret);
    mainPositionMove = turret->Position();
    mainRotationMove = turret->GetTransform()->Rotation();
    turret->PlayMoveSelectedStateAnimation(); // lifted, it no longer counts as something to stand beside
    BeginEditing();
    game->isInMoveState = true;
}

void CardPlacement::SelectFlag() {
    const Ref<Transform> tower = game->DeckItem()->GetTransform();
    const Ref<ISpawnPoint> spawnPoint = tower->GetComponent<ISpawnPoint>();
    flag->Init(spawnPoint, tower, spawnPoint->GetFlagRange());
    game->SetDeckItem(flag);
    BeginEditing();
}

void CardPlacement::BeginEditing() {
    game->SetState(GameState::Edit);
    LevelManager::Instance()->ShowPlacementGuides(CellsToMark());
}

std::vector<Vec3> CardPlacement::CellsToMark() const {
    const auto lesson = BattleLesson::Running();
    const bool isGuided = lesson && lesson->IsInStep();
    return isGuided ? std::vector<Vec3>() : game->DeckItem()->AllowedCells();
}

void CardPlacement::AnimateSpawnedDeckItem(Ref<DeckItem> item) const {
    if (const Ref<Road> road = item.As<Road>())
        road->AnimateSpawnedPreview();
    else
        GameManager::GenericScaleAnimation(item->GetTransform(), Vec3(1), deckItemSpawnDuration, deckItemSpawnEase);
}

void CardPlacement::GuideTutorial(Ref<BaseTurret> turret) {
    const auto lesson = BattleLesson::Running();
    if (lesson && game->totalCardSuggestCount == kSecondTurretOffer)
        lesson->PrepareSecondTurretPlacement(turret->GetTransform());
    if (game->totalCardSuggestCount == kFramedTutorialOffer)
        camera->Compose(GameplayCameraCompositionEvent::SelectedTurret, turret->Position());
}

void CardPlacement::AnimatedRotatePlace() {
    const Ref<DeckItem> item = game->DeckItem().As<DeckItem>();
    if (item && !isPlacing) item->AnimatedRotate(rotationEase, rotationDuration);
}

void CardPlacement::PlaceDeckItem(std::function<void(bool)> onResult, bool force) {
    Start(PlaceAndReport(std::move(onResult), force));
}

Task<> CardPlacement::PlaceAndReport(std::function<void(bool)> onResult, bool force) {
    const bool isPlaced = co_await Place(force);
    if (onResult) onResult(isPlaced);
}

Task<bool> CardPlacement::Place(bool force) {
    const Ref<IPlaclable> item = game->DeckItem();
    if (!item || isPlacing) co_return false;
    FinishMotion(item);
    if (!force && !item->CanPlace()) co_return false;

    LevelManager::Instance()->HidePlacementGuides();
    mainPositionMove.reset();
    if (item == flag) {
        co_await PlaceFlag();
        co_return true;
    }

    if (force) {
        Start(item->PlaceItem());
    } else {
        isPlacing = true;
        const Finally done([this] { isPlacing = false; });
        co_await item->PlaceItem();
    }

    // An extra field has destroyed itself by now, and still counts as held.
    if (game->DeckItem() != item) co_return false;
    if (item) Register(item);
    game->SetDeckItem({});
    game->DoneSuggestCard();
    co_return true;
}

/// The flag is let go first: its return to play may bring an open offer back, which cancels whatever is held.
Task<> CardPlacement::PlaceFlag() {
    game->SetDeckItem({});
    Start(flag->PlaceItem());
    const double end = Time::Now() + kFlagSeconds;
    co_await Until([&] { return Time::Now() >= end || game->GameState() == GameState::SuggestCard; });
}

void CardPlacement::Register(Ref<IPlaclable> item) {
    if (const auto lesson = BattleLesson::Running()) lesson->TryLogSuggestedTurretPlacement();
    if (const Ref<BaseTurret> turret = item.As<BaseTurret>()) TurretManager::Instance()->AddTurret(turret);
    if (const Ref<ExtraRange> range = item.As<ExtraRange>()) TurretManager::Instance()->AddMisc(range);
    item->GetTransform()->Owner()->SetParent(LevelManager::Instance()->RoadParent());
}

void CardPlacement::CancelDeckItem() {
    if (isPlacing || swap->IsExchanging()) return;
    LevelManager::Instance()->HidePlacementGuides();
    game->DeckService().ClearCurrentDeckPos();
    const Ref<IPlaclable> item = game->DeckItem();
    if (item == flag) return CancelFlag();

    StopMoveAnimations();
    swap->ForgetChoices();
    game->SetState(GameState::SuggestCard);
    game->ChangeUIState(GameUIState::SelectCardState);

    if (item && mainPositionMove) {
        PutBack(item.As<BaseTurret>());
    } else if (item && !item->IsPlaced()) {
        item->CancelPLacement();
        item->GetTransform()->Owner()->Destroy();
    }
    mainPositionMove.reset();
    game->SetDeckItem({});
}

void CardPlacement::CancelFlag() {
    flag->CancelPLacement();
    flag->SetActive(false);
    game->SetDeckItem({});
    game->ChangeUIState(GameUIState::GamePlayState);
    game->SetState(GameState::Play);
}

void CardPlacement::PutBack(Ref<BaseTurret> turret) {
    turret->CancelPLacement();
    turret->DoMove(*mainPositionMove, game->DragService().MovementDuration(), game->DragService().MovementEase());
    turret->ResetPosition(); // what it was held over may have been higher, or lower
    turret->SetIsPlaced(true);
    turret->GetTransform()->SetRotation(mainRotationMove);
    BetterDebug::Log("[Turret] cancel deckItem");
}

void CardPlacement::StopMoveAnimations() {
    for (const Ref<BaseTurret>& turret : TurretManager::Instance()->Turrets())
        turret->StopMoveStateAnimation();
}

} // namespace battle
