/*
 * Answers each touch test from the public fields as they stand, so a change to them needs no
 * further call.
 */
#include "tutorial/focus/TutorialClickGate.h"

#include "app/NavigationManager.h"
#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace tutorial {

REGISTER_COMPONENT(TutorialClickGate)

bool TutorialClickGate::IsAnyPopupOpen() {
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    return navigation && navigation->IsOpenAnyPopup();
}

bool TutorialClickGate::IsRaycastLocationValid(Vec2 screenPoint) const {
    // Tested first, so an open popup outweighs even BlockAll. After that, a missing or inactive
    // Allowed means that every touch is swallowed.
    if (PassThroughPopups && IsAnyPopupOpen()) return false;
    if (BlockAll || !Allowed || !Allowed->Owner()->IsActive()) return true;
    return !Allowed->ContainsScreenPoint(screenPoint);
}

} // namespace tutorial
