#include "battle/damage/feedback/EffectSpawner.h"

#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(EffectSpawner)
REGISTER_COMPONENT(BulletImpactSpawner)
REGISTER_COMPONENT(ExplosionSpawner)

void EffectSpawner::OnCreated() {
    systems = GetComponentsInChildren<ParticleSystem>();
}

void EffectSpawner::Spawn(Vec3 position) {
    if (!canSpawn) return;
    GetTransform()->SetPosition(position);
    for (const Ref<ParticleSystem>& system : systems)
        system->Emit(system->burst);
}

void BulletImpactSpawner::Spawn(Vec3 position, Vec3 direction) {
    GetTransform()->SetRotation(LookRotation(direction + kUp));
    EffectSpawner::Spawn(position);
}

} // namespace battle
