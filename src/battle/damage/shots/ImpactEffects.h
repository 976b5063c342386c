#pragma once

#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Plays the bursts that outlive their shots. One copy of each template serves the whole battle: each of its particle
/// systems emits its `burst`, in world space.
class ImpactEffects : public SceneSingleton<ImpactEffects> {
public:
    /// Does nothing for an empty template, or in a scene without this service.
    static void Play(const Prefab& effect, Vec3 position);

private:
    struct Copy {
        Prefab effect;
        Ref<Transform> root;
        std::vector<Ref<ParticleSystem>> systems;
    };

    const Copy& CopyOf(const Prefab& effect);

    std::vector<Copy> copies;
};

} // namespace battle
