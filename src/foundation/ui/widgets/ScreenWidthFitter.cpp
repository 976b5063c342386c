#include "foundation/ui/widgets/ScreenWidthFitter.h"

#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"

namespace foundation {

REGISTER_COMPONENT(ScreenWidthFitter)

void ScreenWidthFitter::Fit() {
    const float width = Screen::Size().x / Canvas::ScreenScale() + 2 * overhang;
    if (!Approximately(GetRectTransform().Size().x, width)) GetRectTransform().SetSize(kHorizontal, width);
}

} // namespace foundation
