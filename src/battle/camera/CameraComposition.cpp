#include "battle/camera/CameraComposition.h"

namespace battle {

CameraComposition CameraComposition::FocusPoint(Vec3 worldPosition, std::optional<float> size) {
    return {.WorldPosition = worldPosition, .OrthographicSize = size};
}

CameraComposition CameraComposition::DirectionalFocus(Vec3 worldPosition, Vec2 direction, std::optional<float> size) {
    return {.Mode = CameraCompositionMode::DirectionalFocus,
            .WorldPosition = worldPosition,
            .ViewportDirection = direction,
            .OrthographicSize = size};
}

CameraComposition CameraComposition::ExactPose(Vec3 cameraPosition, Vec3 eulerAngles, float size) {
    return {.Mode = CameraCompositionMode::ExactPose,
            .WorldPosition = cameraPosition,
            .Rotation = Euler(eulerAngles),
            .OrthographicSize = size};
}

CameraComposition CameraComposition::WholeMap(std::optional<float> size, float viewportPadding) {
    return {.Mode = CameraCompositionMode::WholeMap,
            .OrthographicSize = size,
            .ViewportPadding = std::clamp(viewportPadding, 0.0f, kMaxViewportPadding)};
}

} // namespace battle
