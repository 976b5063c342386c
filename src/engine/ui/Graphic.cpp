/*
 * Tests a graphic's screen bounds against the screen and then against each enabled mask above it.
 * The masks are tested one by one, so false does not prove that anything shows.
 */
#include "engine/ui/Graphic.h"

#include "engine/input/Screen.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Mask.h"

namespace engine {

REGISTER_COMPONENT(Graphic)

bool Graphic::IsCulled() const {
    const Rect bounds = GetRectTransform().ScreenRect();
    if (!bounds.Overlaps(Rect::FromCorners(Vec2(0), Screen::Size()))) return true;
    for (Ref<RectTransform> outer = GetRectTransform().ParentRect(); outer; outer = outer->ParentRect()) {
        if (IfEnabled(outer->Parts().mask) && !bounds.Overlaps(outer->ScreenRect())) return true;
    }
    return false;
}

} // namespace engine
