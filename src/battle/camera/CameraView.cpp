#include "battle/camera/CameraView.h"

#include "engine/render/Camera.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

Vec3 CameraView::Position() const {
    return camera->GetTransform()->Position();
}

Vec3 CameraView::Forward() const {
    return camera->GetTransform()->Forward();
}

Vec3 CameraView::ViewportToWorldPoint(Vec3 point, float orthographicSize) const {
    const float height = 2 * orthographicSize;
    const Vec3 local{(point.x - 0.5f) * height * camera->Aspect(), (point.y - 0.5f) * height, point.z};
    return Position() + camera->GetTransform()->TransformDirection(local);
}

void CameraView::Apply(const CameraPose& pose, CameraTransition movement, CameraTransition zoom) {
    const Ref<Transform> transform = camera->GetTransform();
    if (pose.Rotation) transform->SetRotation(*pose.Rotation);
    if (pose.OrthographicSize) AnimateOrthographicSize(*pose.OrthographicSize, zoom);
    if (!pose.Position) return;
    StopMovement();
    if (movement.IsInstant()) return transform->SetPosition(*pose.Position);
    TweenUtils::DOMove(transform, *pose.Position, movement.Duration, {.ease = movement.Ease, .useUnscaledTime = true});
}

void CameraView::AnimateOrthographicSize(float size, CameraTransition transition) {
    StopZoom();
    if (transition.IsInstant()) {
        camera->orthographicSize = size;
        return;
    }
    zoomTween =
        TweenUtils::DOOrthoSize(camera, size, transition.Duration, {.ease = transition.Ease, .useUnscaledTime = true});
}

void CameraView::StopZoom() {
    zoomTween.Stop();
}

void CameraView::StopMovement() {
    TweenUtils::DOKill(camera->GetTransform());
}

} // namespace battle
