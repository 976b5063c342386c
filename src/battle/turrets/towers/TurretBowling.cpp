/*
 * Gives the tower's view a gentle sway after each placing, and stops the previous sway before the
 * next placing begins.
 */
#include "battle/turrets/towers/TurretBowling.h"

#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {
constexpr float kSwayScale = 1.06f;
constexpr float kSwaySeconds = 0.8f;
constexpr float kSwayDelay = 1;
} // namespace

REGISTER_COMPONENT(TurretBowling)

Task<> TurretBowling::PlaceItem() {
    widening.Stop();
    swaying.Stop();
    co_await BaseTurret::PlaceItem();
    PlayIdleAnimation();
}

void TurretBowling::PlayIdleAnimation() {
    using namespace TweenUtils;
    const Vec3 rest = view->LocalScale();
    const TweenOptions sway{.ease = Ease::InOutCubic, .cycleMode = CycleMode::Yoyo};
    widening = SetDelay(DOScaleX(view, rest.x * kSwayScale, kSwaySeconds, sway), this, kSwayDelay);
    // Depth starts at its wide end and eases back: a resting 1 is set to 1.06 and returns to 1,
    // then swings on without end.
    view->SetLocalScale({rest.x, rest.y, rest.z * kSwayScale});
    swaying = SetLoops(SetDelay(DOScaleZ(view, rest.z, kSwaySeconds, sway), this, kSwayDelay), kEndlessCycles);
}

} // namespace battle
