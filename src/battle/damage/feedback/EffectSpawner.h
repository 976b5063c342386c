#pragma once

#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Shows one effect anywhere, any number of times, with no copies: it goes to the place and has the particle systems
/// under it emit their `burst`. Their particles must be `worldSpace`, so that they stay behind.
class EffectSpawner : public Component {
public:
    bool CanSpawn() const { return canSpawn; }
    void Spawn(Vec3 position);

    void OnCreated() override;

private:
    bool canSpawn = true;
    FIELDS(canSpawn)

    std::vector<Ref<ParticleSystem>> systems;
};

class BulletImpactSpawner : public EffectSpawner {
public:
    /// The sparks fly between `direction` and straight up.
    void Spawn(Vec3 position, Vec3 direction);
};

class ExplosionSpawner : public EffectSpawner {};

} // namespace battle
