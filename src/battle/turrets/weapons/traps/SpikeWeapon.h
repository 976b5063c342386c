#pragma once

#include "battle/turrets/weapons/TurningWeapon.h"
#include "battle/turrets/weapons/traps/BaseAreaWeapon.h"

namespace engine {
class Collider;
}

namespace battle {

/// Stabs and slows whatever walks over it, at a fixed interval.
class SpikeWeapon : public BaseAreaWeapon {
public:
    static constexpr int kSlowSeconds = 2;

    void Initialize(const StatList& stats, ProjectileType projectile) override;

protected:
    void Operate() override;
    float GetSlowEffect() const override { return slowEffect; }
    int GetSlowDuration() const override { return kSlowSeconds; }
    EnemyVfxType GetEffectType() const override { return EnemyVfxType::Freeze; }
    void ShowStab() const;

    PulseClock clock;

private:
    std::vector<Ref<Transform>> spikeGroups;
    Recoil spikePulse{{0, 0.035f, 0}, 0.16f};
    FIELDS(spikeGroups, spikePulse)

    float slowEffect = 0;
};

/// The same pulse for whatever of its `targetType` touches a sphere around it, fliers too.
class AoeWeapon : public SpikeWeapon {
public:
    bool CanPerformAction() const override { return true; }
    void Action() override;
    void OnFrame() override;

private:
    std::array<Ref<Collider>, 250> hitBuffer;
};

} // namespace battle
