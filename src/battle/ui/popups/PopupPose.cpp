#include "battle/ui/popups/PopupPose.h"

#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"

namespace battle {

namespace {

// In viewport units: clear of the margins, the header above and the buttons below.
const Vec2 kFreeMin{0.034f, 0.14f};
const Vec2 kFreeMax{0.966f, 0.88f};
constexpr Rect kInSight{-0.05f, 0, 1.1f, 1.3f};

} // namespace

void FaceCameraAndStayInView(Transform& root, const RectTransform& body) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    root.SetRotation(LookRotation(camera->GetTransform()->Forward()));
    root.SetLocalPosition(Vec3(0));
    const Vec3 foot = camera->WorldToViewportPoint(root.Position());
    if (!kInSight.Contains(foot)) return;

    const std::array<Vec3, 4> corners = body.WorldCorners();
    const Vec2 low = camera->WorldToViewportPoint(corners[0]);
    const Vec2 high = camera->WorldToViewportPoint(corners[2]);
    const Vec2 shift = glm::max(kFreeMin - low, Vec2(0)) + glm::min(kFreeMax - high, Vec2(0));
    root.SetPosition(camera->ViewportToWorldPoint(foot + Vec3(shift, 0)));
}

} // namespace battle
