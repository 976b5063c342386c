/*
 * Counts a touch as its own anywhere outside targetUI, and everywhere while no target is set.
 */
#include "tutorial/focus/ClickFilter.h"

#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace tutorial {

REGISTER_COMPONENT(ClickFilter)

bool ClickFilter::IsRaycastLocationValid(Vec2 screenPoint) const {
    return !targetUI || !targetUI->ContainsScreenPoint(screenPoint);
}

} // namespace tutorial
