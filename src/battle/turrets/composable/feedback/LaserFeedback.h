#pragma once

#include "battle/turrets/composable/feedback/BaseWeaponFeedback.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// The laser's tremble and muzzle glow.
class LaserFeedback : public BaseWeaponFeedback {
private:
    void OnPlayAttack(int viewStep, Ref<Transform> source) override;
    void OnStopAttack() override;

    std::vector<Ref<Transform>> recoilParts;
    OptionalRef<ParticleSystem> muzzleParticle;
    float recoilDistance = 0.04f;
    float recoilDuration = 0.12f;
    FIELDS(recoilParts, muzzleParticle, recoilDistance, recoilDuration)

    /// The part that was punched last, until it is put back to rest.
    Ref<Transform> recoiling;
};

} // namespace battle
