/*
 * Folds the groups from the outermost inwards, so each works on the result of those above it. The
 * climb ends at the first object without a RectTransform.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(CanvasGroup)

CanvasGroup::Effect CanvasGroup::EffectOn(Ref<SceneObject> object) {
    const Ref<RectTransform> rect = RectTransform::Of(object);
    if (!rect) return {};
    const Effect inherited = EffectOn(object->Parent());
    const CanvasGroup* group = IfEnabled(rect->Parts().group);
    return group ? group->Applied(inherited) : inherited;
}

CanvasGroup::Effect CanvasGroup::Applied(const Effect& inherited) const {
    const Effect outer = ignoreParentGroups ? Effect{} : inherited;
    // Alphas multiply, so 0.5 inside 0.5 shows at 0.25, while the stronger grey wins and either
    // group can switch a flag off.
    return {outer.alpha * alpha, std::max(outer.grey, grey), outer.interactable && interactable,
            outer.blocksRaycasts && blocksRaycasts};
}

} // namespace engine
