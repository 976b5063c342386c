#pragma once

#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

namespace battle {

class BaseWeaponFeedback;
class ForwardBoxTargetProvider;

/// Blows a gust down the tower's lane.
class WindBlowerPathProjectileEffect : public LaunchingEffect {
public:
    void Bind(const WeaponContext& context) override;
    void Execute(const WeaponContext& context, const TargetSet& targets) override;
    void Stop(const WeaponContext& context) override;

private:
    float PushForce(const WeaponContext& context) const;

    Ref<ForwardBoxTargetProvider> targetProvider;
    OptionalRef<Transform> firePoint;
    OptionalRef<BaseWeaponFeedback> feedback;
    float projectileTravelDistance = 10;
    float fallbackStunDuration = 0;
    /// The push grows with the level of the player's card.
    bool useLegacyProgressionPushFormula = true;
    FIELDS(targetProvider, firePoint, feedback, projectileTravelDistance, fallbackStunDuration,
           useLegacyProgressionPushFormula)
};

} // namespace battle
