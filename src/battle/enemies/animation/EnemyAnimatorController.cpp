/*
 * Paces both attacks and walking through the animator's one overall speed, so whichever set it
 * last decides how fast everything plays.
 */
#include "battle/enemies/animation/EnemyAnimatorController.h"

#include "engine/animation/Animator.h"

namespace battle {

namespace {
constexpr float kSpeedFollowRate = 10;
}

REGISTER_COMPONENT(EnemyAnimatorController)

float EnemyAnimatorController::GetSpeed() const {
    return CanUseAnimator() ? animator->speed : -1;
}

void EnemyAnimatorController::PlayAttack(AnimationType type, float duration, std::function<void()> /*onHit*/) {
    if (!CanUseAnimator() || !HasClip(type)) return;
    // A clip of 1 second fitted into 0.5 sets speed 2, which stays until the next speed change.
    if (duration > 0) SetSpeed(animator->ClipLength(GetAnimationConfig(type)->name) / duration);
    PlayAnimation(type);
}

void EnemyAnimatorController::UpdateAnimationSpeed(float targetSpeed, float baseSpeed,
                                                   const EnemyAnimationData* tuning) {
    const float wanted = GetSyncedPlaybackSpeed(AnimationType::Walk, targetSpeed, baseSpeed, tuning);
    // The first call takes the wanted speed at once. After that a frame of 0.02 seconds closes a
    // fifth of the gap, so 1 heading for 0.5 becomes 0.9.
    currentAnimSpeed =
        currentAnimSpeed <= 0 ? wanted : Lerp(currentAnimSpeed, wanted, Time::Delta() * kSpeedFollowRate);
    SetSpeed(currentAnimSpeed);
}

} // namespace battle
