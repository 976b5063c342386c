#include "menu/shop/sections/BubblePlacement.h"

#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace menu {
namespace {

constexpr float kHeaderHeight = 156;
constexpr float kTabBarHeight = 228;

} // namespace

void PlaceBubble(Ref<SceneObject> bubble, Vec3 centre) {
    const Ref<RectTransform> rect = RectTransform::Of(bubble);
    Layout::RebuildNow(rect);
    const float half = rect->Size().y / 2;
    const float lowest = Screen::SafeArea().Min().y + (kTabBarHeight + half) * Canvas::ScreenScale();
    const float highest = Screen::SafeArea().Max().y - (kHeaderHeight + half) * Canvas::ScreenScale();
    centre.y = std::min(std::max(centre.y, lowest), highest);
    rect->SetPosition(centre);
}

} // namespace menu
