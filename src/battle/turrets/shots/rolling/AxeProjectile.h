#pragma once

#include "battle/damage/shots/BaseProjectile.h"
#include "engine/tween/Tween.h"

namespace battle {

class Hitbox;

/// An axe that is part of its thrower. It spins out to its target and back, and hits at most once a throw.
class AxeProjectile : public BaseProjectile {
public:
    void Init(const BaseProjectileData& data) override;
    /// Throws it.
    void SetTarget(Ref<Transform> value);
    void Action() override;
    /// The hit; the throw goes on.
    void OnEnd() override;
    void OnFixedStep() override;

private:
    void ComeToRest();

    Ref<Hitbox> hitbox;
    Vec3 rotationSpeed{0, 0, 2000};
    FIELDS(hitbox, rotationSpeed)

    Ref<Transform> target;
    Ref<Transform> startPoint;
    float durationTime = 0;
    bool isFired = false;
    Tween flight;
};

} // namespace battle
