#pragma once

#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/turrets/weapons/Recoil.h"
#include "engine/tween/Tween.h"

namespace battle {

/// Spare: the wind blower fights with `WindBlowerPathProjectileEffect`. Blows a gust that pushes back whatever stands
/// right in front of it.
class WindBlowerWeapon : public BaseWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    void Action() override;
    void OnFrame() override;

private:
    bool HasTargetAhead() const;
    void Blow();
    void PlayAttackAnimation();

    Ref<Transform> firePoint;
    std::vector<Ref<Transform>> headParts, upgradeViews, turretFins;
    float stunDuration = 0;
    /// Degrees a second.
    float idleFinSpeed = 160;
    float attackFinSpeed = 420;
    float finReturnDuration = 0.32f;
    Ease finReturnEase = Ease::OutCubic;
    Recoil bodyPunch{.scale = {0, 0.08f, 0}, .scaleDuration = 0.22f};
    Recoil headPunch{{0, 0, -0.07f}, 0.22f, {0, 0, 0.06f}, 0.22f};
    FIELDS(firePoint, headParts, upgradeViews, turretFins, stunDuration, idleFinSpeed, attackFinSpeed,
           finReturnDuration, finReturnEase, bodyPunch, headPunch)

    float currentFinSpeed = 0;
    Tween finSpeedTween;
};

} // namespace battle
