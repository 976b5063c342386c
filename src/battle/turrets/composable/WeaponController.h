#pragma once

#include "battle/turrets/composable/WeaponModules.h"
#include "battle/turrets/weapons/BaseWeapon.h"

namespace battle {

/// The composable weapon: each frame it asks four exchangeable modules whom to shoot, how to aim, when to fire and
/// what a shot does.
class WeaponController : public BaseWeapon {
public:
    void Bind(Ref<battle::BaseTurret> tower) override;
    void ApplyStats(const StatList& stats, ProjectileType projectile) override;
    void StopWeapon() override;
    void OnGameStateChanged() override;

    bool CanAttack() const;
    bool HasRequiredModules() const { return targetProvider && aimController && fireController && attackEffect; }
    void ReleaseTarget();
    const WeaponContext& Context() const { return *context; }
    /// From a shot until the target is released or the weapon stopped.
    bool IsEffectActive() const { return effectActive; }

    void OnFrame() override;
    void OnDisabled() override;

private:
    void Fire(const TargetSet& targets);

    Ref<BaseTargetProvider> targetProvider;
    Ref<BaseAimController> aimController;
    Ref<BaseFireController> fireController;
    Ref<BaseAttackEffect> attackEffect;
    float minimumRangeWorldMultiplier = 1;
    float maximumRangeWorldMultiplier = 1;
    FIELDS(targetProvider, aimController, fireController, attackEffect, minimumRangeWorldMultiplier,
           maximumRangeWorldMultiplier)

    std::shared_ptr<WeaponContext> context;
    bool effectActive = false;
};

} // namespace battle
