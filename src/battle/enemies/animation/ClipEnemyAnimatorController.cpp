/*
 * Plays an attack as a single clip whose hit event and pace are set before it starts, while
 * walking is paced by the animator's overall speed. If the animator is unusable or the clip is
 * missing, the attack is logged and dropped, and its hit callback never runs.
 */
#include "battle/enemies/animation/ClipEnemyAnimatorController.h"

#include "engine/animation/Animator.h"

namespace battle {

namespace {
constexpr float kEarliestHit = 0.01f;
constexpr float kLatestHit = 0.99f;
} // namespace

REGISTER_COMPONENT(ClipEnemyAnimatorController)

float ClipEnemyAnimatorController::GetSpeed() const {
    return CanUseAnimator() ? animator->speed : 1;
}

void ClipEnemyAnimatorController::PlayAttack(AnimationType type, float duration, std::function<void()> onHit) {
    if (!CanUseAnimator()) {
        BetterDebug::LogWarning("[ClipEnemyAnimatorController] Cannot use animator (null or inactive)");
        return;
    }
    if (!HasClip(type)) {
        BetterDebug::LogWarning("[ClipEnemyAnimatorController] Missing config or clip for " + EnumName(type));
        return;
    }
    const AnimationConfig& config = *GetAnimationConfig(type);
    // Keeps the hit inside the clip: a configured time of 1 becomes 0.99, and 0 becomes 0.01.
    const float hitTime = std::clamp(config.normalizedEventTime, kEarliestHit, kLatestHit);
    animator->SetClipEvent(config.name, hitTime, this, std::move(onHit));
    // A clip of 1.2 seconds with a duration of 0.6 plays at speed 2. Without a duration the speed
    // goes back to 1, which also undoes the pace of an earlier attack.
    animator->SetClipSpeed(config.name, duration > 0 ? animator->ClipLength(config.name) / duration : 1);
    animator->Play(config.name);
}

void ClipEnemyAnimatorController::UpdateAnimationSpeed(float targetSpeed, float baseSpeed,
                                                       const EnemyAnimationData* tuning) {
    SetSpeed(GetSyncedPlaybackSpeed(AnimationType::Walk, targetSpeed, baseSpeed, tuning));
}

} // namespace battle
