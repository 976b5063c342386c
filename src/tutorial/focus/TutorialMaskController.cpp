/*
 * Points the inherited touch filter, the canvas lift and the dimming at one target. The blocker is
 * hidden by the callback that DarkBackground runs on arrival, which with the instant flag happens
 * before SetTargetUI returns.
 */
#include "tutorial/focus/TutorialMaskController.h"

#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"
#include "tutorial/focus/DarkBackground.h"

namespace tutorial {

REGISTER_COMPONENT(TutorialMaskController)

void TutorialMaskController::SetTargetUI(Ref<RectTransform> target, float sizeOffsetX, float sizeOffsetY,
                                         Ref<RectTransform> focusArea) {
    targetUI = target;
    lift.RestoreFocusedTarget();
    if (blocker) blocker->SetActive(true);
    if (!darkBackground) return;

    const bool isLifted =
        lift.ElevateFocusedTarget(target, RectTransform::Of(darkBackground), FocusedTargetSortingOrder);
    const auto unblock = [this] {
        if (blocker) blocker->SetActive(false);
    };
    // A lifted target is drawn above the dimming, so the window can be filled in behind it. One
    // that was not lifted is seen only through an open window.
    darkBackground->SetTarget(focusArea ? focusArea : target, unblock, sizeOffsetX, sizeOffsetY,
                              isLifted ? TutorialFocusShape::Solid : TutorialFocusShape::Rectangle, true);
}

} // namespace tutorial
