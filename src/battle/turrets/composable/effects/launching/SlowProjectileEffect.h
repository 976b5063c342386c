#pragma once

#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Fires a frost shot.
class SlowProjectileEffect : public LaunchingEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;
    void Stop(const WeaponContext& context) override;

private:
    std::vector<Ref<Transform>> firePoints, recoilParts;
    std::vector<Ref<ParticleSystem>> attackParticles;
    float hitRange = 0.1f;
    FIELDS(firePoints, recoilParts, attackParticles, hitRange)

    /// The part that was punched last, until it is put back to rest.
    Ref<Transform> recoiling;
};

} // namespace battle
