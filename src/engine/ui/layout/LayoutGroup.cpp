#include "engine/ui/layout/LayoutGroup.h"

#include "engine/scene/Registry.h"
#include "engine/ui/Graphic.h"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(LayoutGroup)

std::vector<RectTransform*> LayoutGroup::ArrangedChildren() const {
    const auto collapses = [](const Ref<Graphic>& graphic) { return graphic && graphic->CollapsesInLayout(); };
    std::vector<RectTransform*> children;
    for (SceneObject* object : Owner()->ChildList()) {
        RectTransform* child = RectTransform::Of(object).Get();
        if (!child || !object->IsActiveSelf() || object->IsDoomed() || !Layout::IsArrangedByParent(*child)) continue;
        if (std::ranges::none_of(child->Parts().graphics, collapses)) children.push_back(child);
    }
    return children;
}

float LayoutGroup::InnerSize(Axis axis) const {
    return std::max(0.0f, GetRectTransform().Size()[axis] - padding.Total()[axis]);
}

float LayoutGroup::AlignedStart(Axis axis, float length) const {
    const Vec2 fractions = FractionsOf(childAlignment);
    const float spare = InnerSize(axis) - length;
    return axis == kHorizontal ? padding.left + spare * fractions.x : padding.top + spare * (1 - fractions.y);
}

} // namespace engine
