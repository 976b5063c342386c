#include "battle/turrets/items/detectors/PlacementChecker.h"

#include "battle/roads/PathManager.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/SpriteRenderer.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

constexpr float kPathEndClearance = 0.7f;
constexpr float kTintSeconds = 0.2f;
const std::array CheckDirections{Vec3(1, 0, 0), Vec3(-1, 0, 0), Vec3(0, 0, 1), Vec3(0, 0, -1)};

bool IsNearPathEnd(Vec3 origin) {
    const Ref<PathManager> paths = PathManager::Instance();
    return paths && std::ranges::any_of(paths->HeadOrTailPoints(), [origin](const Ref<Transform>& end) {
               return end && Distance(end->Position(), origin) < kPathEndClearance;
           });
}

} // namespace

REGISTER_COMPONENT(PlacementChecker)

std::string_view PlacementChecker::RefusalAt(Vec3 origin) const {
    if (IsTaken(origin) || LiesOver(origin, obstacleLayer)) return Refusals::Taken;
    if (!HasSafeGround(origin)) return Refusals::OffBoard;
    if (IsNearPathEnd(origin)) return Refusals::RoadEnd;
    return CanPlaceInDirections(origin) ? Refusals::None : Refusals::Apart;
}

bool PlacementChecker::CanPlaceInDirections(Vec3 origin) const {
    const Shape probe = Shape::Sphere(origin, sphereRadius);
    for (const Vec3& direction : CheckDirections) {
        if (Physics::Sweep(probe, direction, castDistance, obstacleLayer)) return true;
    }
    return false;
}

void PlacementChecker::UpdateVisuals(bool state) {
    BaseDetector::UpdateVisuals(state);
    for (const Ref<SpriteRenderer>& sprite : renderers) {
        Color tint = state ? placeColor : unPlaceColor;
        tint.a = sprite->color.a;
        TweenUtils::DOKill(sprite);
        TweenUtils::DOColor(sprite, tint, kTintSeconds, {.useUnscaledTime = true});
    }
}

} // namespace battle
