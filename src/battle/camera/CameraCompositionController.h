#pragma once

#include "battle/camera/CameraView.h"
#include "foundation/Prelude.h"

namespace battle {

/// Resolves compositions into poses, and keeps the point that the camera looks at within the board.
class CameraCompositionController {
public:
    CameraView view;
    /// The ground point in front of the camera.
    Vec3 TargetPosition{0};

    CameraCompositionController() = default;
    CameraCompositionController(CameraView view, float distanceOffset, float directionalFocusViewportOffset);

    void SyncTargetFromView();
    /// No positions clear the bounds.
    void SetMapBounds(const std::vector<Vec3>& positions, float margin);
    Vec3 ClampToBounds(Vec3 point) const;
    /// The point of the ground that the camera shows at the same place. A target that left the ground would escape the
    /// bounds.
    Vec3 OnGround(Vec3 point) const;
    /// Where the camera stands to look at the target.
    Vec3 CameraPositionFor(Vec3 target) const { return target + view.Forward() * distanceOffset; }

    /// Gives the size that the camera is heading for, when the composition sets one.
    std::optional<float> Apply(const CameraComposition& composition, CameraTransition movement, CameraTransition zoom);
    void MoveCameraPosition(Vec3 requested, CameraTransition transition);
    void MoveCameraPartial(Vec3 requested, float fraction, CameraTransition transition);

private:
    struct Bounds {
        Vec3 min, max;
    };

    CameraPose Resolve(const CameraComposition& composition);
    CameraPose Focus(Vec3 target, std::optional<float> size);
    Vec3 DirectionalTarget(const CameraComposition& composition) const;
    CameraPose FitWholeMap(const CameraComposition& composition);
    /// How far the tiles reach to the left or right of a point, as the camera sees them.
    float SidewaysReach(Vec3 from) const;

    float distanceOffset = 0;
    float directionalFocusViewportOffset = 0;
    std::optional<Bounds> bounds;
    std::vector<Vec3> tilePositions;
};

} // namespace battle
