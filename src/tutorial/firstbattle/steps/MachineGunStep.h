#pragma once

#include "tutorial/firstbattle/steps/TutorialStep.h"

namespace battle {
class BaseTurret;
}

namespace tutorial {

/// Teaches the first tower: tap its card, drag it onto the green tile, confirm.
class MachineGunStep : public TutorialStep {
public:
    Task<> StartSuggestCardTutorialStep1(int offer);
    void MoveToDragStart(Ref<Transform> turret) const;

private:
    Task<> SubStep2PlaceTurret();
    /// Follows each of the tower's placement checks: the confirm button is there only while it is on a tile.
    void OnGameClickInMachineGunStep();

    std::vector<Vec3> turretPlacementPositions;
    Vec3 turretDragEndPosition{4, 0.3f, 2};
    Vec3 turretDragStartPosition{4, 0, 2};
    FIELDS(turretPlacementPositions, turretDragEndPosition, turretDragStartPosition)

    Ref<battle::BaseTurret> _machineGun;
};

} // namespace tutorial
