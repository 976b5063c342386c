#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Animator;
}

namespace data {
struct EnemyAnimationData;
}

namespace battle {

ENUM(AnimationType, None = 0, Spawn = 1, Walk = 2, Attack = 3, Stun = 4, Death = 5, Taunt = 6, Ability = 7, Idle = 8,
     Push = 9)

/// Which state of a unit's animator shows one animation, and how it is timed.
struct AnimationConfig {
    std::string name;
    AnimationType animationType = AnimationType::None;
    /// The point of the clip at which an attack hits.
    float normalizedEventTime = 0.5f;
    float speedMultiplier = 1;
    /// The ground speed at which the clip plays at its own pace; 0 is the unit's base speed.
    float referenceMoveSpeed = 0;
    float minPlaybackSpeed = 0.2f;
    float maxPlaybackSpeed = 3;
    FIELDS(name, animationType, normalizedEventTime, speedMultiplier, referenceMoveSpeed, minPlaybackSpeed,
           maxPlaybackSpeed)
};

/// How enemies and bosses play their animations. Without a usable animator every request is passed over.
class BaseAnimatorController : public Component {
public:
    /// The blend into walking, standing and being stunned.
    static constexpr float kStanceFade = 0.3f;

    void SetAnimator(Ref<Animator> value) { animator = value; }
    bool CanUseAnimator() const;
    void SetUpdateMode(Clock clock);
    void SetSpeed(float speed);
    virtual float GetSpeed() const = 0;

    void PlayAnimation(AnimationType type);
    /// Asking again for what is playing changes nothing.
    void PlayAnimationWithCrossFade(AnimationType type, float seconds);
    /// Fits one pass into `duration`, when that is above 0.
    virtual void PlayAttack(AnimationType type, float duration, std::function<void()> onHit = {}) = 0;
    /// Matches the walk to the speed over the ground.
    virtual void UpdateAnimationSpeed(float targetSpeed, float baseSpeed, const EnemyAnimationData* tuning) = 0;

    const AnimationConfig* GetAnimationConfig(AnimationType type) const;
    bool HasClip(AnimationType type) const;
    float GetSyncedPlaybackSpeed(AnimationType type, float targetSpeed, float baseSpeed,
                                 const EnemyAnimationData* tuning) const;

    void OnBound() override;

protected:
    Ref<Animator> animator;

private:
    /// A type that is not listed plays the state of its own name.
    std::vector<AnimationConfig> animationConfigs;
    FIELDS(animationConfigs)
};

} // namespace battle
