#pragma once

#include "battle/enemies/animation/BaseAnimatorController.h"

namespace battle {

/// Plays clips directly. An attack's pace belongs to its clip alone, and its hit is reported on every pass.
class ClipEnemyAnimatorController : public BaseAnimatorController {
public:
    float GetSpeed() const override;
    void PlayAttack(AnimationType type, float duration, std::function<void()> onHit) override;
    void UpdateAnimationSpeed(float targetSpeed, float baseSpeed, const EnemyAnimationData* tuning) override;
};

} // namespace battle
