#include "tutorial/focus/CanvasLift.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace tutorial {

bool CanvasLift::Elevate(Ref<RectTransform> target, Ref<RectTransform> dimmer, int lowestOrder) {
    Restore();
    const Ref<Canvas> root = dimmer ? dimmer->RootCanvas() : nullptr;
    if (!root || !target) return false;

    canvas = target->GetComponent<Canvas>();
    if (!canvas) canvas = target->Owner()->AddComponent<Canvas>();
    wasEnabled = canvas->IsEnabled();
    overrodeSorting = canvas->OverrideSorting();
    receivedTouches = canvas->ReceivesTouches();
    sortingOrder = canvas->SortingOrder();

    canvas->SetEnabled(true);
    canvas->SetOverrideSorting(true);
    canvas->SetReceivesTouches(true);
    canvas->SetSortingOrder(std::max(root->SortingOrder() + 1, lowestOrder));
    Canvas::ForceUpdateCanvases();
    return true;
}

void CanvasLift::Restore() {
    const Ref<Canvas> lifted = std::exchange(canvas, {});
    if (!lifted) return;
    lifted->SetEnabled(wasEnabled);
    lifted->SetOverrideSorting(overrodeSorting);
    lifted->SetReceivesTouches(receivedTouches);
    lifted->SetSortingOrder(sortingOrder);
}

} // namespace tutorial
