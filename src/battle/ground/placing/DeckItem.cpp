#include "battle/ground/placing/DeckItem.h"

#include "battle/ground/placing/AutoMoveBend.h"
#include "battle/ground/placing/DeckService.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(DeckItem)
REGISTER_COMPONENT(BaseHazard)

void DeckItem::OnCreated() {
    autoMoveBend = GetComponentInChildren<AutoMoveBend>(true);
}

void DeckItem::Init() {
    targetMove = Position();
    colliderObjects.clear();
    if (const Ref<BoxCollider> own = GetComponent<BoxCollider>()) {
        colliderObjects.push_back(own);
        isPlaced = false;
    } else {
        for (const Ref<SceneObject>& child : Owner()->Children()) {
            if (const Ref<BoxCollider> box = child->GetComponent<BoxCollider>()) colliderObjects.push_back(box);
        }
    }
    SetCollidersEnabled(false);
}

void DeckItem::SetCollidersEnabled(bool value) {
    for (const Ref<Collider>& collider : colliderObjects)
        collider->SetEnabled(value);
}

bool DeckItem::IsSelecting() const {
    return autoMoveBend && autoMoveBend->IsSelected();
}

Ref<SceneObject> DeckItem::AutoMoveBendObject() const {
    return autoMoveBend ? autoMoveBend->Owner() : Ref<SceneObject>();
}

Ref<Camera> DeckItem::MainCamera() const {
    return _mainCamera ? _mainCamera : Camera::Main();
}

LayerMask DeckItem::GetSafeLayer() const {
    return isPlaced ? LayerMask::Of({"Ignore Raycast"}) : safeLayer;
}

void DeckItem::SetPlacementPosition(Vec3 position) {
    GetTransform()->SetPosition(position);
    targetMove = position;
}

void DeckItem::DoMove(Vec3 nextPos, float duration, Ease movementEase) {
    if (isPlaced) return;
    targetMove = nextPos;
    CheckDetect();
    deckMoveTween.Stop();
    deckMoveTween =
        TweenUtils::DOMove(GetTransform(), nextPos, duration, {.ease = movementEase, .useUnscaledTime = true})
            .OnComplete(this, [this] { CheckDetect(); });
}

void DeckItem::CancelPLacement() {
    deckMoveTween.Stop();
}

int DeckItem::CurrentStep() const {
    return RoundToInt(GetTransform()->LocalEulerAngles().y / 90) % 4;
}

void DeckItem::AnimatedRotate(Ease rotationEase, float rotationDuration) {
    // A quick second tap goes on from where the first one leads.
    if (!rotationTween.IsAlive()) _rotationStep = CurrentStep();
    TurnTo(++_rotationStep, rotationEase, rotationDuration, [this] {
        CheckDetect();
        OnTurned();
    });
}

void DeckItem::TurnTo(int step, Ease ease, float duration, std::function<void()> whenTurned) {
    const Vec3 angles(0, step * 90 % 360, 0);
    rotationTween.Stop();
    rotationTween = TweenUtils::DOLocalRotate(GetTransform(), angles, duration, {.ease = ease, .useUnscaledTime = true})
                        .OnComplete(this, std::move(whenTurned));
}

Task<> DeckItem::PlaceItem() {
    // What follows asks about the item's cell, so it must not be left on its way there.
    deckMoveTween.Complete();
    FinishTurn();
    SetCollidersEnabled(true);
    isPlaced = true;
    co_await NextFrame();
    if (const auto deck = AppServiceLocator::Get<IDeckService>()) deck->ClearCurrentDeckPos();
}

bool DeckItem::TrySpot(Vec3 position) {
    SetPlacementPosition(position);
    CheckDetect();
    return CanPlace();
}

} // namespace battle
