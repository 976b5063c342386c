#pragma once

#include "battle/turrets/shots/rolling/RollingShot.h"

namespace battle {

class Hurtbox;

/// The bowling ball, which hurts and stuns every ordinary enemy that it rolls over.
class BowlingProjectile : public RollingShot {
public:
    void Init(const BaseProjectileData& data) override;
    void OnEnd() override;

private:
    static constexpr float SPHERE_RADIUS = 0.5f;

    void Sweep() override;
    float DistanceTo(Vec3 point) const override { return Distance(GetTransform()->Position(), point); }

    float damage = 0;
    DamageSourceInfo damageSource;
    std::vector<Ref<Hurtbox>> hurtBoxBuffer;
};

} // namespace battle
