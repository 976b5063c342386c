#pragma once

#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace battle {

ENUM(CameraCompositionMode, FocusPoint = 0, DirectionalFocus = 1, ExactPose = 2, WholeMap = 3)

/// A framing of the board.
struct CameraComposition {
    static constexpr float kMaxViewportPadding = 0.45f;

    CameraCompositionMode Mode = CameraCompositionMode::FocusPoint;
    /// The point to frame; for `ExactPose`, the camera's position; for `WholeMap`, its offset from the middle.
    Vec3 WorldPosition{0};
    Vec2 ViewportDirection{0};
    Quat Rotation = kNoRotation;
    /// With none, the size stays or is fitted.
    std::optional<float> OrthographicSize;
    float ViewportPadding = 0;
    /// For `WholeMap`: a given size grows where the screen would cut a tile off at its side.
    bool widensToFit = false;

    static CameraComposition FocusPoint(Vec3 worldPosition, std::optional<float> size = {});
    static CameraComposition DirectionalFocus(Vec3 worldPosition, Vec2 direction, std::optional<float> size = {});
    static CameraComposition ExactPose(Vec3 cameraPosition, Vec3 eulerAngles, float size);
    static CameraComposition WholeMap(std::optional<float> size, float viewportPadding);
};

struct CameraCompositionSnapshot {
    Vec3 Position{0};
    Vec3 EulerAngles{0};
    float OrthographicSize = 0;
    FIELDS(Position, EulerAngles, OrthographicSize)

    CameraComposition ToComposition() const {
        return CameraComposition::ExactPose(Position, EulerAngles, OrthographicSize);
    }
};

struct CameraTransition {
    float Duration = 0;
    engine::Ease Ease = engine::Ease::Linear;

    static CameraTransition Tween(float duration, engine::Ease ease) { return {std::max(duration, 0.0f), ease}; }
    static CameraTransition Instant() { return {}; }
    bool IsInstant() const { return Duration <= 0; }
};

} // namespace battle
