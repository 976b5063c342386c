#pragma once

#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"
#include "engine/tween/Sequence.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Spare: the cannon fights with `CannonWeapon`. Fires a cannon ball, with a flash and a recoil.
class CannonProjectileEffect : public LaunchingEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;

private:
    void Recoil(Ref<Transform> part);

    std::vector<Ref<Transform>> firePoints, recoilParts;
    OptionalRef<SceneObject> muzzleVfx;
    OptionalRef<ParticleSystem> muzzleParticle;
    float damageRadius = 0.1f;
    FIELDS(firePoints, recoilParts, muzzleVfx, muzzleParticle, damageRadius)

    Sequence recoilSequence;
};

} // namespace battle
