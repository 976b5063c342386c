#pragma once

#include "battle/camera/CameraService.h"
#include "battle/flow/input/SelectionService.h"
#include "battle/ground/placing/DeckService.h"
#include "battle/ground/placing/DragService.h"
#include "foundation/services/ServiceType.h"

namespace battle {

/// Moves the held item from cell to cell after the finger.
class DragManager : public Object {
public:
    using Dependencies = Inject<ICameraService, IDragService, IDeckService, ISelectionService>;
    /// The squared distance that the pointer must be from the item's cell before the item steps.
    static constexpr float DRAG_THRESHHOLD = 0.36f;

    DragManager(Service<ICameraService> camera, Service<IDragService> drag, Service<IDeckService> deck,
                Service<ISelectionService> selection);

    void InputState_Edit();
    void RemoveInputListeners();
    /// Lets the item of a card that is being dragged out of the hand follow the finger.
    void UpdateDrag(Ref<IPlaclable> item);
    /// The finger that has picked up a placed tower may carry it on at once; if it only taps, the tower stays there.
    void TakeUp();

private:
    void HandleEditClickDown();
    void HandleEditHold();
    void HandleEditClickUp();
    void SetDragging(bool isDragging);
    Vec3 GroundPoint() const;
    bool ShouldStep(Ref<IPlaclable> item, Vec3 point) const;
    void StepTo(Ref<IPlaclable> item, Vec3 point);

    Service<ICameraService> camera;
    Service<IDragService> drag;
    Service<IDeckService> deck;
    Service<ISelectionService> selection;
    /// From the held item to the point at which it was grabbed.
    Vec3 _diff{0};
    Vec3 _startDrag{0};
};

} // namespace battle
