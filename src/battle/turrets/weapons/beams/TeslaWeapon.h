/*
 * Declares a weapon that needs no aim: damage runs on its own timer, while the beams are tracked
 * apart and call back through `ITeslaBeamOwner` when they end.
 */
#pragma once

#include "battle/turrets/shots/TeslaProjectile.h"
#include "battle/turrets/weapons/BaseWeapon.h"
#include "battle/turrets/weapons/beams/TeslaBeams.h"
#include "engine/tween/Ease.h"

namespace battle {

/// Shocks every enemy in range at a fixed interval, in the air or on the ground, and draws lightning to the first few.
class TeslaWeapon : public BaseWeapon, public ITeslaBeamOwner {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    // The pace is kept by `time` in the fixed step, so there is nothing to hold back here.
    bool CanPerformAction() const override { return true; }
    void Action() override;
    void OnBeamEnded(Ref<Transform> target) override;
    int BeamCount() const { return enemiesInRange.Count(); }

    void OnFrame() override;
    void OnFixedStep() override;

private:
    void Attack();
    void StartBeam(Ref<Transform> target);
    void ShowActivity();

    Ref<Transform> teslaLineSpawnPoint;
    // Indexed by upgrade level, as is `orbObjects`, while all tiers share one spawn point for the
    // beams.
    std::vector<Ref<Transform>> lightingOrbsTransform;
    std::vector<Ref<MeshRenderer>> orbObjects;
    // Limits the lightning drawn, not the number of enemies hurt.
    int maxConcurrentBeams = 10;
    float orbRotationSpeed = 160;
    Vec3 orbPositionShake{0, 0.02f, 0};
    float orbShakeDuration = 0.18f;
    int orbShakeVibrato = 1;
    Ease orbShakeEase = Ease::InOutSine;
    Color currentColor = Color::White();
    FIELDS(teslaLineSpawnPoint, lightingOrbsTransform, orbObjects, maxConcurrentBeams, orbRotationSpeed,
           orbPositionShake, orbShakeDuration, orbShakeVibrato, orbShakeEase, currentColor)

    TeslaBeams enemiesInRange;
    // A member, so that its storage can be used again at the next attack.
    std::vector<Ref<IKillable>> _targetBuffer;
    float time = 0;
};

} // namespace battle
