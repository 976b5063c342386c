#include "battle/camera/CameraCompositionController.h"

#include "engine/render/Camera.h"

namespace battle {

namespace {
constexpr float kHighestTarget = 200;
constexpr float kNarrowestAspect = 0.01f;
constexpr float kSmallestMapShare = 0.1f;
/// From a tile's centre to its corner, and a little air.
constexpr float kTileReach = 0.75f;
} // namespace

CameraCompositionController::CameraCompositionController(CameraView view, float distanceOffset,
                                                         float directionalFocusViewportOffset)
    : view(view), distanceOffset(distanceOffset), directionalFocusViewportOffset(directionalFocusViewportOffset) {
    SyncTargetFromView();
}

void CameraCompositionController::SyncTargetFromView() {
    TargetPosition = ClampToBounds(view.Position() - view.Forward() * distanceOffset);
}

void CameraCompositionController::SetMapBounds(const std::vector<Vec3>& positions, float margin) {
    bounds.reset();
    tilePositions = positions;
    if (positions.empty()) return;
    Bounds box{positions.front(), positions.front()};
    for (const Vec3& position : positions)
        box = {glm::min(box.min, position), glm::max(box.max, position)};
    bounds = {WithY(box.min - margin, 0), WithY(box.max + margin, kHighestTarget)};
}

Vec3 CameraCompositionController::ClampToBounds(Vec3 point) const {
    return bounds ? glm::clamp(point, bounds->min, bounds->max) : point;
}

Vec3 CameraCompositionController::OnGround(Vec3 point) const {
    const Vec3 forward = view.Forward();
    return forward.y < 0 ? point - forward * (point.y / forward.y) : point;
}

std::optional<float> CameraCompositionController::Apply(const CameraComposition& composition, CameraTransition movement,
                                                        CameraTransition zoom) {
    const CameraPose pose = Resolve(composition);
    view.Apply(pose, movement, zoom);
    return pose.OrthographicSize;
}

void CameraCompositionController::MoveCameraPosition(Vec3 requested, CameraTransition transition) {
    view.Apply(Focus(requested - view.Forward() * distanceOffset, {}), transition, transition);
}

void CameraCompositionController::MoveCameraPartial(Vec3 requested, float fraction, CameraTransition transition) {
    MoveCameraPosition(Lerp(view.Position(), requested, fraction), transition);
}

CameraPose CameraCompositionController::Resolve(const CameraComposition& composition) {
    switch (composition.Mode) {
    case CameraCompositionMode::FocusPoint:
        return Focus(composition.WorldPosition, composition.OrthographicSize);
    case CameraCompositionMode::DirectionalFocus:
        return Focus(DirectionalTarget(composition), composition.OrthographicSize);
    case CameraCompositionMode::WholeMap:
        return FitWholeMap(composition);
    case CameraCompositionMode::ExactPose:
        TargetPosition = composition.WorldPosition - composition.Rotation * kForward * distanceOffset;
        return {composition.WorldPosition, composition.Rotation, composition.OrthographicSize};
    }
    return {};
}

CameraPose CameraCompositionController::Focus(Vec3 target, std::optional<float> size) {
    TargetPosition = ClampToBounds(target);
    return {.Position = CameraPositionFor(TargetPosition), .OrthographicSize = size};
}

Vec3 CameraCompositionController::DirectionalTarget(const CameraComposition& composition) const {
    const Vec3 point = composition.WorldPosition;
    const Vec2 direction = composition.ViewportDirection;
    const float largest = std::max(std::abs(direction.x), std::abs(direction.y));
    const float depth = view.Lens().WorldToScreenPoint(point).z;
    if (largest <= std::numeric_limits<float>::min() || depth <= 0) return point;

    const Vec2 wanted = 0.5f + direction / largest * directionalFocusViewportOffset;
    const float size = composition.OrthographicSize.value_or(view.Lens().orthographicSize);
    return OnGround(point - view.ViewportToWorldPoint({wanted, depth}, size) + view.Position());
}

CameraPose CameraCompositionController::FitWholeMap(const CameraComposition& composition) {
    if (!bounds) return {};
    const Vec3 half = WithY(bounds->max - bounds->min, 0) / 2.0f;
    const Ref<Transform> camera = view.Lens().GetTransform();
    // The two other corners lie opposite these.
    const Vec3 extent = glm::max(glm::abs(camera->InverseTransformDirection(half)),
                                 glm::abs(camera->InverseTransformDirection({-half.x, 0, half.z})));
    const float aspect = std::max(view.Lens().Aspect(), kNarrowestAspect);
    const float tight = std::max(extent.y, extent.x / aspect);
    const float fitted = tight / std::max(1 - 2 * composition.ViewportPadding, kSmallestMapShare);
    const Vec3 target = bounds->min + half + composition.WorldPosition;
    const float size = composition.OrthographicSize.value_or(fitted);
    return Focus(target, composition.widensToFit ? std::max(size, SidewaysReach(target) / aspect) : size);
}

float CameraCompositionController::SidewaysReach(Vec3 from) const {
    const Vec3 right = view.Lens().GetTransform()->TransformDirection(kRight);
    float reach = 0;
    for (const Vec3& tile : tilePositions)
        reach = std::max(reach, std::abs(glm::dot(tile - from, right)));
    return reach + kTileReach;
}

} // namespace battle
