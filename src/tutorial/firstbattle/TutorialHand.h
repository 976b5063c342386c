#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Curve.h"
#include "foundation/Prelude.h"

namespace engine {
class Animator;
class RectTransform;
} // namespace engine

namespace tutorial {

/// The hand that points at what to tap, or shows a drag. It stays with its target when that or the camera moves.
class TutorialHand : public Component {
public:
    /// The offset is in interface units. The hand comes from its side.
    void ShowArrowAt(Ref<RectTransform> control, Vec2 offset = {});
    void ShowArrowAt(Vec3 worldPoint);
    /// Repeats the drag until it is told otherwise; asking for the running one again does not restart it.
    void DragAnimation(Vec3 origin, Vec3 end);
    void Hide();

    bool IsShown() const;
    /// In screen pixels.
    Vec2 Fingertip() const;
    /// The world points of the drag on show, if any.
    const std::optional<std::pair<Vec3, Vec3>>& Drag() const { return drag; }
    /// What a finger that follows it touches in the world: nothing while it points at a control.
    std::vector<Vec3> WorldPoints() const;

    void OnLateFrame() override;

private:
    void Show(const char* state, std::function<Vec2()> where);

    Ref<Transform> arrow;
    OptionalRef<Animator> arrowAnimator;
    Curve arrowCurve = Curve::EaseInOut(0, 0, 1, 1);
    FIELDS(arrow, arrowAnimator, arrowCurve)

    std::function<Vec2()> locate;
    std::optional<std::pair<Vec3, Vec3>> drag;
    std::optional<Vec3> tapPoint;
};

} // namespace tutorial
