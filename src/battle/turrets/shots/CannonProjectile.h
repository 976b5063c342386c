#pragma once

#include "battle/damage/shots/ContactShot.h"

namespace battle {

/// The ball of a cannon or of the hall. When its target is lost it flies on to where that was last seen.
class CannonProjectile : public ContactShot {
public:
    void Init(const BaseProjectileData& data) override;
    void OnEnd() override;

private:
    void Fly() override;

    float maxLifetime = 3;
    float arriveDistance = 0.05f;
    FIELDS(maxLifetime, arriveDistance)

    Vec3 lastTargetPosition{0};
    float lifeTimer = 0;
};

} // namespace battle
