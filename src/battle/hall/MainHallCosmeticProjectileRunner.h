#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BaseProjectile;

/// Flies a pooled projectile to a target for show, with its hitboxes off.
class MainHallCosmeticProjectileRunner : public Component {
public:
    void Play(Ref<BaseProjectile> shot, Vec3 start, Ref<Transform> aim, float unitsPerSecond, float maxLifetime,
              float arrivalDistance);
    void OnFrame() override;

private:
    void End();

    Ref<BaseProjectile> projectile;
    ActiveRef<Transform> target;
    Vec3 lastTargetPosition{0};
    float speed = 0;
    float arriveDistance = 0;
    float lifeTimer = 0;
};

} // namespace battle
