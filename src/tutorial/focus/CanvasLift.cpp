/*
 * Gives a control a canvas with its own sorting order, and keeps the four settings it overwrites
 * so that they can be put back. There is one set of saved values, so a new lift first undoes the
 * last.
 */
#include "tutorial/focus/CanvasLift.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace tutorial {

bool CanvasLift::ElevateFocusedTarget(Ref<RectTransform> target, Ref<RectTransform> dimmer, int lowestOrder) {
    // Comes before the checks, so a call that returns false leaves nothing lifted.
    RestoreFocusedTarget();
    const Ref<Canvas> root = dimmer ? dimmer->RootCanvas() : nullptr;
    if (!root || !target) return false;

    _focusedTargetCanvas = target->GetComponent<Canvas>();
    if (!_focusedTargetCanvas) _focusedTargetCanvas = target->Owner()->AddComponent<Canvas>();
    _targetCanvasWasEnabled = _focusedTargetCanvas->IsEnabled();
    _targetCanvasOverrodeSorting = _focusedTargetCanvas->OverrideSorting();
    _targetRaycasterWasEnabled = _focusedTargetCanvas->ReceivesTouches();
    _targetCanvasSortingOrder = _focusedTargetCanvas->SortingOrder();

    _focusedTargetCanvas->SetEnabled(true);
    _focusedTargetCanvas->SetOverrideSorting(true);
    _focusedTargetCanvas->SetReceivesTouches(true);
    // With a root at 5 and a lowest order of 3002 the target gets 3002; with a root at 4000 it
    // gets 4001.
    _focusedTargetCanvas->SetSortingOrder(std::max(root->SortingOrder() + 1, lowestOrder));
    Canvas::ForceUpdateCanvases();
    return true;
}

void CanvasLift::RestoreFocusedTarget() {
    // Forgetting the canvas here makes a second call do nothing.
    const Ref<Canvas> lifted = std::exchange(_focusedTargetCanvas, {});
    if (!lifted) return;
    lifted->SetEnabled(_targetCanvasWasEnabled);
    lifted->SetOverrideSorting(_targetCanvasOverrodeSorting);
    lifted->SetReceivesTouches(_targetRaycasterWasEnabled);
    lifted->SetSortingOrder(_targetCanvasSortingOrder);
}

} // namespace tutorial
