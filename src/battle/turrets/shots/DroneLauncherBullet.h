#pragma once

#include "battle/enemies/shots/EnemyBullet.h"

namespace battle {

/// A drone's homing bullet, whose hit is credited to its tower. It flies on at a dying target until that leaves the
/// field.
class DroneLauncherBullet : public EnemyBullet {
public:
    void Init(const BaseProjectileData& data) override;
    void OnEnd() override;
    void OnDisabled() override { Land(); }

private:
    void Fly() override;
};

} // namespace battle
