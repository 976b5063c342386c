/*
 * Shows the tutorial's hand over a control, over a point in the world, or moving along a drag.
 * Each of these stores a function that works out the screen position, and calling it again every
 * late frame keeps the hand on its target when the camera or the control moves. World targets are
 * also kept as points, which `TutorialCamera` reads to keep them in view.
 */
#include "tutorial/firstbattle/TutorialHand.h"

#include "engine/animation/Animator.h"
#include "engine/core/Time.h"
#include "engine/render/Camera.h"
#include "engine/scene/Registry.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace tutorial {

namespace {

constexpr float kDragUnitsPerSecond = 10;
constexpr float kShortestDragSeconds = 1;

Vec2 ToScreen(Vec3 worldPoint) {
    return Camera::Main()->WorldToScreenPoint(worldPoint);
}

} // namespace

REGISTER_COMPONENT(TutorialHand)

void TutorialHand::ShowArrowAt(Ref<RectTransform> control, Vec2 offset) {
    drag.reset();
    tapPoint.reset();
    Show("Idle", [this, control, offset] {
        // If the control is destroyed meanwhile, the hand stays where it is.
        return control ? control->ScreenRect().Center() + offset * Canvas::ScreenScale() : Fingertip();
    });
    // Mirrors the hand for a target approached from the left. This must follow `Show`, which
    // resets the scale.
    if (offset.x < 0) arrow->SetLocalScale({-1, 1, 1});
}

void TutorialHand::ShowArrowAt(Vec3 worldPoint) {
    drag.reset();
    tapPoint = worldPoint;
    Show("Idle", [worldPoint] { return ToScreen(worldPoint); });
}

void TutorialHand::DragAnimation(Vec3 origin, Vec3 end) {
    // Lets a caller ask in every frame: the same drag keeps its start time and runs on.
    if (drag == std::pair(origin, end)) return;
    drag = {origin, end};
    tapPoint.reset();
    // Longer drags take longer, but not in proportion: 20 units take 20 / 10 + 1 = 3 seconds.
    const float seconds = Distance(origin, end) / kDragUnitsPerSecond + kShortestDragSeconds;
    Show("Drag", [this, origin, end, seconds, start = Time::RealNow()] {
        // The share wraps round, which repeats the drag: 4.5 seconds into a drag of 3 give 1.5,
        // and so 0.5, half of the way in time.
        const float share = Repeat(static_cast<float>(Time::RealNow() - start) / seconds, 1);
        return ToScreen(Lerp(origin, end, Clamp01(arrowCurve.Evaluate(share))));
    });
}

void TutorialHand::Show(const char* state, std::function<Vec2()> where) {
    locate = std::move(where);
    arrow->SetActive(true);
    arrow->SetLocalScale(Vec3(1));
    // Placed at once, or the hand could appear for a moment at its last target.
    arrow->SetPosition({locate(), 0});
    if (arrowAnimator && arrowAnimator->IsActiveAndEnabled()) arrowAnimator->Play(state);
}

void TutorialHand::Hide() {
    // With no function left, `OnLateFrame` stops moving the arrow.
    locate = {};
    drag.reset();
    tapPoint.reset();
    arrow->SetActive(false);
}

bool TutorialHand::IsShown() const {
    return arrow->Owner()->IsActive();
}

Vec2 TutorialHand::Fingertip() const {
    return arrow->Position();
}

// A drag gives both ends, so the camera frames the whole way and not just where the hand is now.
std::vector<Vec3> TutorialHand::WorldPoints() const {
    if (drag) return {drag->first, drag->second};
    return tapPoint ? std::vector{*tapPoint} : std::vector<Vec3>();
}

void TutorialHand::OnLateFrame() {
    if (locate) arrow->SetPosition({locate(), 0});
}

} // namespace tutorial
