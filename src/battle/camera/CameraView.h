#pragma once

#include "battle/camera/CameraComposition.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Camera;
}

namespace battle {

/// What is left out stays as it is.
struct CameraPose {
    std::optional<Vec3> Position = {};
    std::optional<Quat> Rotation = {};
    std::optional<float> OrthographicSize = {};
};

/// Animates the battle camera's position and size, in real time.
class CameraView {
public:
    explicit CameraView(Ref<Camera> camera = {}) : camera(camera) {}

    Camera& Lens() const { return *camera; }
    Vec3 Position() const;
    Vec3 Forward() const;
    /// What the camera's own conversion would give at another size.
    Vec3 ViewportToWorldPoint(Vec3 point, float orthographicSize) const;

    void Apply(const CameraPose& pose, CameraTransition movement, CameraTransition zoom);
    void AnimateOrthographicSize(float size, CameraTransition transition);
    void StopZoom();
    void StopMovement();

private:
    Ref<Camera> camera;
    Tween zoomTween;
};

} // namespace battle
