/*
 * Keeps a boomerang tower facing along a road. Its facing is a step of 0 to 3 quarter turns. While
 * the tower is held, the longest lane sets the step; once the player turns it, rotation mode stops
 * that and each finished turn is checked instead. Hiding the range ends the mode and, if the tower
 * faces no road, restores the last valid step.
 */
#include "battle/turrets/towers/TurretBoomerang.h"

#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/items/detectors/BaseDetector.h"
#include "battle/turrets/towers/BoomerangPathing.h"

namespace battle {

namespace {
constexpr int kSteps = 4;
constexpr float kStepDegrees = 90;
} // namespace

REGISTER_COMPONENT(TurretBoomerang)

bool TurretBoomerang::AlignToBestLane() {
    const std::optional<int> best = BoomerangPathing::TryFindBestRotation(Position());
    if (best) ApplyRotationStep(*best);
    return best.has_value();
}

void TurretBoomerang::ApplyRotationStep(int step) {
    // A step set here also becomes the one to fall back on. Step 3 turns the tower to 270 degrees.
    _boomerangRotationStep = _lastValidRotation = step;
    _rotationInitialized = true;
    GetTransform()->SetLocalEulerAngles({0, step * kStepDegrees, 0});
}

bool TurretBoomerang::FacesRoad() const {
    return BoomerangPathing::TryGetOutboundTileCount(Position(), GetTransform()->Forward()).has_value();
}

void TurretBoomerang::RotateTowardsNearestRoad() {
    // The nearest road must not undo the choice of a lane, be it the tower's own or the player's.
    if (!_isInRotationMode && !AlignToBestLane()) BaseTurret::RotateTowardsNearestRoad();
}

void TurretBoomerang::CheckDetect() {
    BaseTurret::CheckDetect();
    if (_isInRotationMode) {
        if (isPlaced) ValidateCurrentRotation();
    } else if (IsBeingRestored()) {
        // A restored tower keeps the facing it has instead of looking for a lane.
        ApplyRotationStep(CurrentStep());
    } else if (!isPlaced && CanPlace()) {
        AutoAlignForPlacement();
    }
}

void TurretBoomerang::AutoAlignForPlacement() {
    if (AlignToBestLane()) placementChecker->UpdateVisuals(true);
}

void TurretBoomerang::AutoAlignOnPlace() {
    // Fills in a facing only if none was ever applied, so a choice made while the tower was held
    // survives the landing.
    if (!_rotationInitialized) AlignToBestLane();
}

Vec3 TurretBoomerang::TryQualifiedPlacing() {
    const Vec3 viewPoint = ViewPointOf(MainCamera());
    for (const std::vector<Vec3>& spots : {RoadCells(), RoadsideTiles()}) {
        for (const Vec3& spot : NearestFirst(spots, viewPoint)) {
            // The tower has to move first, because both the lane search and the spot test start
            // from its position.
            SetPlacementPosition(WithY(spot, 0));
            if (AlignToBestLane() && TrySpot(Position())) return Position();
        }
    }
    return BaseTurret::TryQualifiedPlacing();
}

Task<> TurretBoomerang::PlaceItem() {
    co_await BaseTurret::PlaceItem();
    AutoAlignOnPlace();
}

void TurretBoomerang::AnimatedRotate(Ease rotationEase, float rotationDuration) {
    // The first turn takes the present facing as its start and as the step to return to. Later
    // turns count on from there, and step 3 wraps to 0.
    if (!_isInRotationMode) ApplyRotationStep(CurrentStep());
    _boomerangRotationStep = (_boomerangRotationStep + 1) % kSteps;
    _isInRotationMode = true;
    if (directionPreview) directionPreview->SetActive(true);
    placementChecker->Enable();
    // The new facing is judged only when the turn has ended.
    TurnTo(_boomerangRotationStep, rotationEase, rotationDuration, [this] { ValidateCurrentRotation(); });
}

void TurretBoomerang::ValidateCurrentRotation() {
    const bool isValid = FacesRoad();
    placementChecker->UpdateVisuals(isValid);
    if (isValid) _lastValidRotation = CurrentStep();
}

void TurretBoomerang::ActiveRangeRadius(bool active, float /*targetRadius*/) {
    if (directionPreview) directionPreview->SetActive(active);
    if (!active && _isInRotationMode) ExitRotationMode();
}

void TurretBoomerang::ExitRotationMode() {
    _isInRotationMode = false;
    // The turn must be finished before the test, which reads the transform's facing. A tower
    // turned from valid step 1 to a roadless step 2 goes back to 1.
    FinishTurn();
    if (!FacesRoad()) ApplyRotationStep(_lastValidRotation);
    if (isPlaced) placementChecker->Disable();
}

} // namespace battle
