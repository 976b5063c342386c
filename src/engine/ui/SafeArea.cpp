/*
 * Anchors the rectangle to the safe area's share of the screen, whose size is kept above zero for
 * the division.
 */
#include "engine/ui/SafeArea.h"

#include "engine/input/Screen.h"
#include "engine/scene/Registry.h"

namespace engine {

REGISTER_COMPONENT(SafeArea)

void SafeArea::OnFrame() {
    const Rect safe = Screen::SafeArea();
    const Vec2 screen = glm::max(Screen::Size(), Vec2(1));
    GetRectTransform().SetAnchors(safe.Min() / screen, safe.Max() / screen);
}

} // namespace engine
