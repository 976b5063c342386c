#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace data {
struct DragConfig;
}

namespace battle {

/// The flags of a drag, and how the held item follows it.
class IDragService {
public:
    virtual ~IDragService() = default;
    /// A card is being dragged out of the hand.
    virtual bool IsDragHolds() const = 0;
    virtual float MovementDuration() const = 0;
    virtual Ease MovementEase() const = 0;
    /// Squared, to compare with squared distances.
    virtual float JumpCenterThreshHold() const = 0;
    /// The press began on the held item, which now follows the finger.
    virtual bool IsDraggingItem() const = 0;
    virtual void SetIsDraggingItem(bool value) = 0;
    virtual void SetAsEndDrag() = 0;
    virtual void SetAsStartDrag() = 0;
};

class DragService final : public IDragService {
public:
    void Initialization();
    bool IsDragHolds() const override { return isDragHolds; }
    float MovementDuration() const override;
    Ease MovementEase() const override;
    float JumpCenterThreshHold() const override;
    bool IsDraggingItem() const override { return isDraggingItem; }
    void SetIsDraggingItem(bool value) override { isDraggingItem = value; }
    void SetAsEndDrag() override { isDragHolds = false; }
    void SetAsStartDrag() override { isDragHolds = true; }

private:
    std::shared_ptr<const DragConfig> _dragConfig;
    bool isDragHolds = false;
    bool isDraggingItem = false;
};

} // namespace battle
