#pragma once

#include "battle/turrets/projectiles/BaseProjectile.h"
#include "battle/turrets/projectiles/ShotTarget.h"

namespace battle {

class Hitbox;

/// A drone's homing bullet. It ends at its first hit, or when its target leaves the field.
class DroneLauncherBullet : public BaseProjectile {
public:
    void Init(const BaseProjectileData& data) override;
    void Action() override { isFired = true; }
    void OnEnd() override;

    void OnFixedStep() override;
    void OnDisabled() override { Disarm(); }

private:
    void Disarm();

    float speed = 1;
    Ref<Hitbox> hitbox;
    FIELDS(speed, hitbox)

    ShotTarget target;
    bool isFired = false;
    bool isActive = false;
};

} // namespace battle
