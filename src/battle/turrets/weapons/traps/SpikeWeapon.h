/*
 * Adds a steady beat and a slow to the area weapon's target list. Operate does the work, while the
 * slow getters feed the base's damage pass. The clock and ShowStab are protected because AoeWeapon
 * drives them from its own OnFrame and Action.
 */
#pragma once

#include "battle/turrets/weapons/Recoil.h"
#include "battle/turrets/weapons/traps/BaseAreaWeapon.h"
#include "battle/turrets/weapons/traps/PulseClock.h"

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

} // namespace battle
