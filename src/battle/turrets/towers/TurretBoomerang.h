#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

/// The boomerang tower, which must face along a run of road. It finds the longest by itself while it is held, and
/// goes back to its last good facing if the player turns it away from every road.
class TurretBoomerang : public BaseTurret {
public:
    void CheckDetect() override;
    Vec3 TryQualifiedPlacing() override;
    Task<> PlaceItem() override;
    void AnimatedRotate(Ease rotationEase, float rotationDuration) override;
    void ActiveRangeRadius(bool active, float targetRadius) override;
    void RotateTowardsNearestRoad() override;

private:
    bool AlignToBestLane();
    void AutoAlignForPlacement();
    void AutoAlignOnPlace();
    void ApplyRotationStep(int step);
    bool FacesRoad() const;
    void ValidateCurrentRotation();
    void ExitRotationMode();

    OptionalRef<SceneObject> directionPreview;
    FIELDS(directionPreview)

    int _boomerangRotationStep = 0;
    /// In quarter turns, like the step.
    int _lastValidRotation = 0;
    bool _rotationInitialized = false;
    bool _isInRotationMode = false;
};

} // namespace battle
