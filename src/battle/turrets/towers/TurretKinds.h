#pragma once

#include "battle/turrets/towers/BaseTurret.h"

namespace battle {

// The kinds that add little or nothing to the tower base; their weapons make them what they are.

class TurretCannon : public BaseTurret {};
class TurretSkyground : public BaseTurret {};
class TurretVulkan : public BaseTurret {};
class TurretLaser : public BaseTurret {};
class TurretFrostGun : public BaseTurret {};
class TurretFlameThrower : public BaseTurret {};

/// A tower that stands on the road itself.
class RoadTurret : public BaseTurret {
public:
    bool StandsOnRoad() const override { return true; }
    Vec3 TryQualifiedPlacing() override;
};

class TurretSpike : public RoadTurret {};
class TurretMine : public RoadTurret {};
class TurretFireWork : public RoadTurret {};

} // namespace battle
