#pragma once

#include "battle/ground/placing/IPlaclable.h"
#include "battle/turrets/items/ISpawnPoint.h"
#include "engine/tween/Tween.h"

namespace battle {

class AutoMoveBend;
class FlagDetector;

/// The flag that the player drags to give a garrison a new rally point. A battle has one, and uses it again and again.
class FlagPosition : public Component, public IPlaclable {
public:
    void Init(Ref<ISpawnPoint> spawnPoint, Ref<Transform> tower, float range);

    float DeckItemDragRadius() const override { return 0.6f; }
    bool IsSelecting() const override;
    Ref<SceneObject> AutoMoveBendObject() const override;
    Vec3 Position() const override { return GetTransform()->Position(); }
    bool CanPlace() override;
    std::string_view Refusal() const override { return Refusals::Flag; }
    std::vector<Vec3> AllowedCells() const override;
    Task<> PlaceItem() override;
    Ref<Transform> GetTransform() const override { return Component::GetTransform(); }
    void CheckDetect() override {}
    void CancelPLacement() override;
    DeckItemType GetDeckItemType() const override { return DeckItemType::None; }
    LayerMask GetSafeLayer() const override { return safeLayer; }
    bool IsPlaced() const override { return isPlaced; }
    void SetIsPlaced(bool state) override { isPlaced = state; }
    void DoMove(Vec3 nextPos, float duration, Ease movementEase) override;

    void OnCreated() override;

private:
    Ref<FlagDetector> placementChecker;
    LayerMask safeLayer;
    FIELDS(placementChecker, safeLayer)

    Ref<ISpawnPoint> owner;
    bool isPlaced = false;
    Ref<AutoMoveBend> autoMoveBend;
    Tween moveTween;
};

} // namespace battle
