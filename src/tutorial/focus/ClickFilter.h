#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "foundation/Prelude.h"

namespace engine {
class RectTransform;
}

namespace tutorial {

/// Makes its object swallow every touch but those on one rectangle.
class ClickFilter : public Component, public IRaycastFilter {
public:
    bool IsRaycastLocationValid(Vec2 screenPoint) const override;

protected:
    OptionalRef<RectTransform> targetUI;
    FIELDS(targetUI)
};

} // namespace tutorial
