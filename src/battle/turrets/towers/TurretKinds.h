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
    Vec3 TryQualifiedPlacing() override;
};

class TurretSpike : public RoadTurret {};
class TurretMine : public RoadTurret {};
class TurretFireWork : public RoadTurret {};

/// Also shows the ring inside which it cannot fire.
class TurretMortar : public BaseTurret {
public:
    void ActiveRangeRadius(bool active, float targetRadius) override;

private:
    void SetStats(const StatData& stat) override;

    float minRadius = 0;
};

/// Also shows the lane down which it blows.
class WindBlowerTurret : public BaseTurret {
public:
    void ActiveRangeRadius(bool active, float targetRadius) override;

private:
    Ref<SceneObject> rangeView;
    FIELDS(rangeView)
};

/// Sways gently once it is placed.
class TurretBowling : public BaseTurret {
public:
    Task<> PlaceItem() override;

private:
    void PlayIdleAnimation();

    Tween widening, swaying;
};

} // namespace battle
