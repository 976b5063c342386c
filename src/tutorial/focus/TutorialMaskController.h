#pragma once

#include "tutorial/focus/CanvasLift.h"
#include "tutorial/focus/ClickFilter.h"

namespace tutorial {

class DarkBackground;

/// Dims the battle screen, and lets touches through to one control only. Hiding it puts that control back.
class TutorialMaskController : public ClickFilter {
public:
    static constexpr int FocusedTargetSortingOrder = 3002;

    /// The frame goes round `focusArea`, or else round the target.
    void SetTargetUI(Ref<RectTransform> target, float sizeOffsetX, float sizeOffsetY,
                     Ref<RectTransform> focusArea = {});

    void OnDisabled() override { lift.RestoreFocusedTarget(); }

private:
    OptionalRef<DarkBackground> darkBackground;
    /// Shown until the dimming has reached the target.
    OptionalRef<SceneObject> blocker;
    FIELDS(darkBackground, blocker)

    CanvasLift lift;
};

} // namespace tutorial
