#include "battle/ui/screen/widgets/ControlCover.h"

#include "battle/GameUI.h"
#include "battle/ui/hand/DeckUI.h"
#include "engine/input/Screen.h"
#include "engine/ui/pointer/PointerRouter.h"

#include <algorithm>

namespace battle {

namespace {

constexpr int kMostSteps = 12;
/// In radii.
constexpr float kStep = 0.5f;

bool IsUnderControl(Vec2 point) {
    const Ref<SceneObject> top = PointerRouter::Raycast(point);
    const Ref<GameUI> screen = GameUI::Instance();
    return top && top->IsInside(screen->Owner()) && !top->IsInside(screen->GetDeckUI()->Owner());
}

bool IsFree(Vec2 middle, float radius) {
    const Vec2 sides[] = {{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    return std::ranges::none_of(sides, [&](Vec2 side) { return IsUnderControl(middle + side * radius); });
}

} // namespace

Vec2 WayFromUnderControls(Vec2 middle, float radius) {
    if (IsFree(middle, radius)) return Vec2(0);
    const Vec2 inwards = glm::sign(Screen::Size() / 2.0f - middle) * radius * kStep;
    for (int steps = 1; steps <= kMostSteps; ++steps) {
        const Vec2 way = inwards * static_cast<float>(steps);
        for (const Vec2& straight : {Vec2(way.x, 0), Vec2(0, way.y)}) {
            if (IsFree(middle + straight, radius)) return straight;
        }
    }
    return Vec2(0);
}

} // namespace battle
