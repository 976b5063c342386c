#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

class BaseWeaponFeedback;
class TeslaProjectile;

/// Holds a beam on one target. Its damage climbs in two steps while the lock lasts, and is never critical.
class LockOnBeamEffect : public BaseAttackEffect {
public:
    void Bind(const WeaponContext& context) override;
    void Execute(const WeaponContext& context, const TargetSet& targets) override;
    void Tick(const WeaponContext& context, const TargetSet& targets) override;
    void Stop(const WeaponContext& context) override;
    float GetRampedDamage(float baseDamage) const;
    void ResetRamp(Ref<IKillable> newTarget);

private:
    static constexpr float FocusStepDuration = 2;
    static constexpr float RampLevel1Multiplier = 3.5f;
    static constexpr float RampLevel2Multiplier = 5.6f;

    void Focus(Ref<IKillable> target);
    void LayBeam(const WeaponContext& context);

    std::vector<Ref<Transform>> firePoints;
    /// Part of the tower, not pooled.
    Ref<TeslaProjectile> beamProjectile;
    OptionalRef<BaseWeaponFeedback> feedback;
    FIELDS(firePoints, beamProjectile, feedback)

    float focusTime = 0;
    int rampLevel = 0;
    ActiveRef<IKillable> lockedTarget;
};

} // namespace battle
