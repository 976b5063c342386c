#pragma once

#include "battle/damage/shots/ContactShot.h"

namespace battle {

/// A plain bullet, whose hits have no class and are credited to nobody.
class EnemyBullet : public ContactShot {
public:
    void Init(const BaseProjectileData& data) override;
    void OnEnd() override;

protected:
    void LoadBullet(const EnemyBulletData& shot, const BaseProjectileData& shooter);
    Vec3 AimPoint(Vec3 targetPosition) const override;
};

} // namespace battle
