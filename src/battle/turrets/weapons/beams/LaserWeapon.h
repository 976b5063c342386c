#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"

namespace battle {

class TeslaProjectile;

/// Spare: the laser fights with `LockOnBeamEffect`. Keeps a beam on one enemy. Its damage rises in steps for as long as
/// it stays on the same one.
class LaserWeapon : public TurningWeapon {
public:
    /// Lays the beam on the target.
    void Action() override;
    void OnFrame() override;

private:
    void Focus();
    void Burn();

    Ref<TeslaProjectile> projectile;
    Recoil laserRecoil{{0.02f, 0, 0}, 0.14f};
    FIELDS(projectile, laserRecoil)

    int levelDamage = 0;
    float timeFocusEnemy = 0;
    ActiveRef<IKillable> prevTarget;
};

} // namespace battle
