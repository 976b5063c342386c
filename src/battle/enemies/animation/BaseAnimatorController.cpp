/*
 * Translates animation types into animator states and passes play, speed and clock requests on to
 * the animator. Binding completes the config table first, and the lookups, the play calls and the
 * subclasses' attacks then all read from it.
 */
#include "battle/enemies/animation/BaseAnimatorController.h"

#include "data/design/enemies/EnemyConfig.h"
#include "engine/animation/Animator.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(BaseAnimatorController)

void BaseAnimatorController::OnBound() {
    for (const AnimationType type : EnumValues<AnimationType>()) {
        // Fills the gaps with default timing, so lookups after binding find an entry for every
        // type except None, which has one only if it was listed.
        if (type != AnimationType::None && !GetAnimationConfig(type))
            animationConfigs.push_back({EnumName(type), type});
    }
}

bool BaseAnimatorController::CanUseAnimator() const {
    return animator && animator->IsActiveAndEnabled();
}

void BaseAnimatorController::SetUpdateMode(Clock clock) {
    if (animator) animator->unscaledTime = clock == Clock::Real;
}

void BaseAnimatorController::SetSpeed(float speed) {
    if (animator) animator->speed = speed;
}

void BaseAnimatorController::PlayAnimation(AnimationType type) {
    const AnimationConfig* config = GetAnimationConfig(type);
    if (config && CanUseAnimator()) animator->Play(config->name);
}

void BaseAnimatorController::PlayAnimationWithCrossFade(AnimationType type, float seconds) {
    const AnimationConfig* config = GetAnimationConfig(type);
    // Without the state check, a caller that asks on every frame would keep restarting the blend.
    if (!config || !CanUseAnimator() || animator->CurrentState() == config->name) return;
    animator->CrossFade(config->name, seconds);
}

const AnimationConfig* BaseAnimatorController::GetAnimationConfig(AnimationType type) const {
    const auto found = std::ranges::find(animationConfigs, type, &AnimationConfig::animationType);
    // The pointer leads into the vector, so it is valid only until the table changes. If a type is
    // listed twice, the first entry wins.
    return found == animationConfigs.end() ? nullptr : &*found;
}

bool BaseAnimatorController::HasClip(AnimationType type) const {
    const AnimationConfig* config = GetAnimationConfig(type);
    return config && animator && animator->HasState(config->name);
}

float BaseAnimatorController::GetSyncedPlaybackSpeed(AnimationType type, float targetSpeed, float baseSpeed,
                                                     const EnemyAnimationData* tuning) const {
    // Tuning replaces the config's timing entirely; with neither of them the clip keeps its own
    // pace of 1.
    if (tuning) return tuning->GetPlaybackSpeed(targetSpeed, baseSpeed);
    const AnimationConfig* config = GetAnimationConfig(type);
    if (!config) return 1;
    // Wraps the config's timing in the tuning type, so that both sources go through the same
    // formula.
    const EnemyAnimationData own{EnemyType::None, config->speedMultiplier, config->referenceMoveSpeed,
                                 config->minPlaybackSpeed, config->maxPlaybackSpeed};
    // By its config a unit that stands still keeps treading at the lower bound.
    return own.GetPlaybackSpeed(std::max(targetSpeed, std::numeric_limits<float>::min()), baseSpeed);
}

} // namespace battle
