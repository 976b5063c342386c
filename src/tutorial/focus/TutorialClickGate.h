#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
}

namespace tutorial {

/// Sits on a full-screen blocker, and decides which touches it swallows.
class TutorialClickGate : public Component, public IRaycastFilter {
public:
    /// The only area through which touches may pass.
    Ref<RectTransform> Allowed;
    bool BlockAll = true;
    /// While a popup is open every touch passes, also to what lies beside the popup.
    bool PassThroughPopups = false;

    static bool IsAnyPopupOpen();
    /// True swallows the touch.
    bool IsRaycastLocationValid(Vec2 screenPoint) const override;
};

} // namespace tutorial
