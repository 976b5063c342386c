#include "menu/shop/sections/BubblePlacement.h"

#include "engine/input/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/ui/widgets/BubbleTail.h"

namespace menu {
namespace {

constexpr float kHeaderHeight = 156;
constexpr float kTabBarHeight = 228;

} // namespace

void PlaceBubble(Ref<SceneObject> bubble, Vec3 target) {
    const Ref<RectTransform> rect = RectTransform::Of(bubble);
    Layout::RebuildNow(rect);
    const float half = rect->Size().y / 2;
    const float lowest = Screen::SafeArea().Min().y + (kTabBarHeight + half) * Canvas::ScreenScale();
    const float highest = Screen::SafeArea().Max().y - (kHeaderHeight + half) * Canvas::ScreenScale();
    rect->SetPosition({target.x, std::min(std::max(target.y, lowest), highest), target.z});
    // Not by way of its own space: it may still be growing from nothing.
    BubbleTail::PointAt(bubble, Vec2(target - rect->Position()) / Canvas::ScreenScale());
}

} // namespace menu
