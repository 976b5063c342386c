#pragma once

#include "battle/enemies/animation/BaseAnimatorController.h"

namespace battle {

/// Drives an animator by its states and its overall speed, which follows a slow-down smoothly. It reports no hits, so
/// it suits only units whose attacks do not wait for one.
class EnemyAnimatorController : public BaseAnimatorController {
public:
    float GetSpeed() const override;
    void PlayAttack(AnimationType type, float duration, std::function<void()> onHit) override;
    void UpdateAnimationSpeed(float targetSpeed, float baseSpeed, const EnemyAnimationData* tuning) override;

private:
    float currentAnimSpeed = 0;
};

} // namespace battle
