#pragma once

#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

namespace engine {
class Animator;
class ParticleSystem;
} // namespace engine

namespace battle {

struct SkyGuardFirePointGroup {
    std::vector<Ref<Transform>> firePoints;
    FIELDS(firePoints)
};

/// Fires a missile from each of the tier's tubes. Only the first does damage.
class SkyGuardProjectileEffect : public LaunchingEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;

private:
    std::vector<SkyGuardFirePointGroup> firePointGroups;
    OptionalRef<Animator> animator;
    OptionalRef<ParticleSystem> fireParticle;
    float hitRange = 0.1f;
    FIELDS(firePointGroups, animator, fireParticle, hitRange)
};

} // namespace battle
