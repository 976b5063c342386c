#pragma once

#include "battle/ground/placing/IPlaclable.h"
#include "engine/tween/Tween.h"

namespace engine {
class Camera;
class Collider;
} // namespace engine

namespace battle {

class AutoMoveBend;

/// The base of every card that becomes an object on the board. Its colliders stay off until it is placed, so that an
/// item in the hand blocks no ray.
class DeckItem : public Component, public IPlaclable {
public:
    /// Overrides call the base first.
    virtual void Init();
    virtual void Action() {}
    /// A quarter turn.
    virtual void AnimatedRotate(Ease rotationEase, float rotationDuration);
    virtual void SetPlacementCheckerState(bool /*state*/) {}
    /// Moves the item to a good spot near the middle of the view, if its kind looks for one.
    virtual Vec3 TryQualifiedPlacing() { return Position(); }

    float DeckItemDragRadius() const override { return 2; }
    bool IsSelecting() const final;
    Ref<SceneObject> AutoMoveBendObject() const final;
    Vec3 Position() const final { return GetTransform()->Position(); }
    bool CanPlace() override { return false; }
    std::string_view Refusal() const override { return {}; }
    std::vector<Vec3> AllowedCells() const override { return {}; }
    Task<> PlaceItem() override;
    Ref<Transform> GetTransform() const final { return Component::GetTransform(); }
    void CheckDetect() override {}
    void CancelPLacement() override;
    DeckItemType GetDeckItemType() const final { return deckItemType; }
    LayerMask GetSafeLayer() const final;
    bool IsPlaced() const final { return isPlaced; }
    void SetIsPlaced(bool state) final { isPlaced = state; }
    void DoMove(Vec3 nextPos, float duration, Ease movementEase) final;

    void SetPlacementPosition(Vec3 position);
    /// Where the item is heading.
    Vec3 TargetMove() const { return targetMove; }
    Tween DeckMoveTween() const { return deckMoveTween; }
    void SetMainCamera(Ref<Camera> camera) { _mainCamera = camera; }
    /// The scene's main camera, unless it was given one.
    Ref<Camera> MainCamera() const;
    /// The model of a tower; empty for other items.
    virtual Ref<Transform> GetView() const { return {}; }
    LayerMask SafeLayer() const { return safeLayer; }
    const std::vector<Ref<Collider>>& ColliderObjects() const { return colliderObjects; }

    void OnCreated() override;

protected:
    void SetCollidersEnabled(bool value);
    /// Moves there, and tells whether it may stay.
    bool TrySpot(Vec3 position);
    /// Turns in real time to `step` quarter turns, in place of any turn under way.
    void TurnTo(int step, Ease ease, float duration, std::function<void()> whenTurned);
    void FinishTurn() { rotationTween.Complete(); }
    /// How it is turned, in quarters.
    int CurrentStep() const;
    virtual void OnTurned() {}

    std::vector<Ref<Collider>> colliderObjects;
    LayerMask safeLayer;
    DeckItemType deckItemType = DeckItemType::None;
    FIELDS(safeLayer, deckItemType)

    bool isPlaced = false;

private:
    /// The quarter to which it was last turned by hand.
    int _rotationStep = 0;
    Tween deckMoveTween;
    Tween rotationTween;
    Vec3 targetMove{0};
    Ref<Camera> _mainCamera;
    Ref<AutoMoveBend> autoMoveBend;
};

/// Spare: a card item with no behaviour of its own.
class BaseHazard : public DeckItem {};

} // namespace battle
