#pragma once

#include "battle/turrets/weapons/BaseWeapon.h"

namespace battle {

/// How far a weapon that stands on the road reaches.
inline constexpr float kTrapRange = 0.7f;

/// The base of the road hazards. It lists the ground enemies on it a few times a second, and hits them all at once.
class BaseAreaWeapon : public BaseWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    void OnFrame() override;

protected:
    /// Its step of each frame while it is on the board.
    virtual void Operate() = 0;
    virtual void DetectObjects();
    /// A percent, and seconds.
    virtual float GetSlowEffect() const { return 0; }
    virtual int GetSlowDuration() const { return 0; }
    virtual EnemyVfxType GetEffectType() const { return EnemyVfxType::None; }
    void ApplyDamageToCurrentTargets(bool doSlowEffect);

    std::vector<ActiveRef<IKillable>> targets;

private:
    void TryAddTarget(Ref<IKillable> unit, Vec3 origin);

    float detectionInterval = 0.05f;
    FIELDS(detectionInterval)

    std::vector<Ref<Hurtbox>> nearby;
    float detectionTimer = 0;
};

} // namespace battle
