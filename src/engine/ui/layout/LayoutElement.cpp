#include "engine/ui/layout/LayoutElement.h"

#include "engine/scene/Registry.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

REGISTER_COMPONENT(LayoutElement)

void LayoutElement::Override(SizeRequest& request, Axis axis) const {
    const float min = axis == kHorizontal ? minWidth : minHeight;
    const float preferred = axis == kHorizontal ? preferredWidth : preferredHeight;
    const float flexible = axis == kHorizontal ? flexibleWidth : flexibleHeight;
    if (preferred >= 0) request = {0, preferred, request.flexible, true};
    if (min >= 0) request.min = min;
    if (flexible >= 0) request.flexible = flexible;
    if (flexible > 0) request.isFixed = false;
    request.preferred = std::max(request.preferred, request.min);
}

} // namespace engine
