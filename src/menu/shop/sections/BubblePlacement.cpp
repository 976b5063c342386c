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
constexpr float kScreenMargin = 36;
/// Half a button and the bubble's tail.
constexpr float kGap = 96;

/// Where the bubble's middle may be, in units of the canvas.
Rect PlacesFor(Vec2 size) {
    const float scale = Canvas::ScreenScale();
    const Vec2 lowest = Screen::SafeArea().Min() / scale + Vec2(kScreenMargin, kTabBarHeight) + size / 2.0f;
    const Vec2 highest = Screen::SafeArea().Max() / scale - Vec2(kScreenMargin, kHeaderHeight) - size / 2.0f;
    return Rect::FromCorners(lowest, glm::max(lowest, highest));
}

Vec2 MiddleOfBubble(Vec2 size, Vec2 target) {
    const Rect places = PlacesFor(size);
    const Vec2 distance = size / 2.0f + kGap;
    Vec2 middle = target;
    if (target.y + distance.y <= places.Max().y)
        middle.y += distance.y;
    else if (target.y - distance.y >= places.Min().y)
        middle.y -= distance.y;
    else
        middle.x += target.x < places.Center().x ? distance.x : -distance.x;
    return glm::clamp(middle, places.Min(), places.Max());
}

} // namespace

void PlaceBubble(Ref<SceneObject> bubble, Vec3 target) {
    const Ref<RectTransform> rect = RectTransform::Of(bubble);
    Layout::RebuildNow(rect);
    const Vec2 point = Vec2(target) / Canvas::ScreenScale();
    const Vec2 middle = MiddleOfBubble(rect->Size(), point);
    rect->SetPosition(Vec3(middle * Canvas::ScreenScale(), target.z));
    // Not by way of its own space: it may still be growing from nothing.
    BubbleTail::PointAt(bubble, point - middle);
}

} // namespace menu
