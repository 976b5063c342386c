/*
 * Declares the blast of a mine together with the state of its fuse show. That state is the active
 * flag, the time of the next beep and the next light, which move on while the fuse is primed and
 * are reset together in `Stop`.
 */
#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class FuseFireController;

struct MineBeepParticleGroup {
    std::vector<Ref<ParticleSystem>> particleSystems;
    FIELDS(particleSystems)
};

/// Spare: the mines fight with `MineWeapon`. Beeps while the fuse burns, and then hurts everything in range.
class MineAreaEffect : public BaseAttackEffect {
public:
    void Bind(const WeaponContext& context) override;
    void Execute(const WeaponContext& context, const TargetSet& targets) override;
    void Tick(const WeaponContext& context, const TargetSet&) override { FollowFuse(context); }
    // The base would stop the effect here, but a primed fuse goes on beeping after its targets
    // have left.
    void OnNoTargets(const WeaponContext& context) override { FollowFuse(context); }
    void Stop(const WeaponContext& context) override;

private:
    void FollowFuse(const WeaponContext& context);
    void Beep(const WeaponContext& context);

    // When left empty, `Bind` looks for one through `GetComponent`.
    OptionalRef<FuseFireController> fuseController;
    std::vector<MineBeepParticleGroup> beepParticles;
    float beepInterval = 0.24f;
    OptionalRef<Transform> animationTarget;
    OptionalRef<ParticleSystem> explosionParticle;
    FIELDS(fuseController, beepParticles, beepInterval, animationTarget, explosionParticle)

    bool isFusePresentationActive = false;
    double nextBeepTime = 0;
    // Counts up without wrapping; `Beep` brings it into range for the group in view.
    size_t nextBeepParticleIndex = 0;
};

} // namespace battle
