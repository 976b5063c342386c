#include "battle/turrets/items/FlagPosition.h"

#include "battle/GameManager.h"
#include "battle/ground/BoardGeometry.h"
#include "battle/ground/placing/AutoMoveBend.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/items/detectors/FlagDetector.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kBounceHeight = 0.5f;
constexpr float kBounceSeconds = 0.125f;
} // namespace

REGISTER_COMPONENT(FlagPosition)

void FlagPosition::OnCreated() {
    autoMoveBend = GetComponentInChildren<AutoMoveBend>(true);
}

void FlagPosition::Init(Ref<ISpawnPoint> spawnPoint, Ref<Transform> tower, float range) {
    owner = spawnPoint;
    GetTransform()->SetPosition(owner->GetFlagPoint()->Position());
    SetActive(true);
    placementChecker->Init(tower, range);
    isPlaced = false;
}

bool FlagPosition::IsSelecting() const {
    return autoMoveBend && autoMoveBend->IsSelected();
}

Ref<SceneObject> FlagPosition::AutoMoveBendObject() const {
    return autoMoveBend ? autoMoveBend->Owner() : Ref<SceneObject>();
}

bool FlagPosition::CanPlace() {
    return placementChecker->DetectCanPlace();
}

std::vector<Vec3> FlagPosition::AllowedCells() const {
    std::vector<Vec3> cells = RoadCells();
    std::erase_if(cells, [this](Vec3 cell) { return !placementChecker->IsWithinReach(cell); });
    return cells;
}

void FlagPosition::CancelPLacement() {
    moveTween.Stop();
    placementChecker->Disable();
}

void FlagPosition::DoMove(Vec3 nextPos, float duration, Ease movementEase) {
    moveTween.Stop();
    moveTween = TweenUtils::DOMove(GetTransform(), nextPos, duration, {.ease = movementEase, .useUnscaledTime = true});
}

Task<> FlagPosition::PlaceItem() {
    if (!owner) co_return;
    // It stays on the spot that was judged.
    moveTween.Stop();
    const Ref<Transform> flag = GetTransform();
    const float height = Position().y;
    co_await Sequence::Create(this, {.useUnscaledTime = true})
        .Chain(TweenUtils::DOMoveY(flag, height + kBounceHeight, kBounceSeconds, {.ease = Ease::OutQuad}))
        .Chain(TweenUtils::DOMoveY(flag, height, kBounceSeconds, {.ease = Ease::InQuad}));

    if (owner) owner->SetFlagPoint(flag);
    owner = {};
    flag->SetPosition(kNoPosition);
    SetActive(false);
    isPlaced = true;
    GameManager::Instance()->SetState(GameState::Play);
}

} // namespace battle
