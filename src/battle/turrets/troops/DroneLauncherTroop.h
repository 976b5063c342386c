#pragma once

#include "battle/turrets/troops/GarrisonTroop.h"
#include "data/enums/DeckItemTypes.h"

namespace battle {

/// A garrison troop that shoots instead of striking. It rolls no critical hits.
class DroneLauncherTroop : public GarrisonTroop {
private:
    void ExecuteAttack(Ref<IKillable> target) override;

    ProjectileType projectileType = ProjectileType::DroneLauncherBullet;
    OptionalRef<Transform> firePoint;
    /// The bullet's hit radius.
    float projectileRange = 1.9f;
    FIELDS(projectileType, firePoint, projectileRange)
};

} // namespace battle
