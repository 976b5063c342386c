#pragma once

#include "battle/ground/placing/Refusals.h"
#include "data/enums/DeckItemTypes.h"
#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace battle {

/// Whatever the player holds over the board and then places. It is always a component.
class IPlaclable {
public:
    virtual float DeckItemDragRadius() const = 0;
    /// The finger is on the item's drag handle.
    virtual bool IsSelecting() const = 0;
    virtual Ref<SceneObject> AutoMoveBendObject() const = 0;
    virtual Vec3 Position() const = 0;
    virtual bool CanPlace() = 0;
    /// The text that says why the item cannot be placed, if it cannot.
    virtual std::string_view Refusal() const = 0;
    /// The cells that can be marked as free for it.
    virtual std::vector<Vec3> AllowedCells() const = 0;
    virtual Task<> PlaceItem() = 0;
    virtual Ref<Transform> GetTransform() const = 0;
    /// Judges the spot again and shows the verdict.
    virtual void CheckDetect() = 0;
    virtual void CancelPLacement() = 0;
    virtual DeckItemType GetDeckItemType() const = 0;
    virtual LayerMask GetSafeLayer() const = 0;
    virtual bool IsPlaced() const = 0;
    virtual void SetIsPlaced(bool state) = 0;
    virtual void DoMove(Vec3 nextPos, float duration, Ease movementEase) = 0;

protected:
    ~IPlaclable() = default;
};

} // namespace battle
