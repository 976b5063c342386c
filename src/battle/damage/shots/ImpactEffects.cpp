/*
 * Plays impact bursts from a cache: the first use of a template instantiates its copy, and later
 * ones only move that copy and emit again.
 */
#include "battle/damage/shots/ImpactEffects.h"

#include "engine/particles/ParticleSystem.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(ImpactEffects)

void ImpactEffects::Play(const Prefab& effect, Vec3 position) {
    if (!effect || !Instance()) return;
    const Copy& copy = Instance()->CopyOf(effect);
    copy.root->SetPosition(position);
    for (const Ref<ParticleSystem>& system : copy.systems)
        system->Emit(system->burst);
}

const ImpactEffects::Copy& ImpactEffects::CopyOf(const Prefab& effect) {
    const auto known = std::ranges::find(copies, effect, &Copy::effect);
    if (known != copies.end()) return *known;

    const Ref<SceneObject> object = effect.Instantiate(Owner());
    copies.push_back({effect, object->GetTransform(), object->GetComponentsInChildren<ParticleSystem>()});
    for (const Ref<ParticleSystem>& system : copies.back().systems) {
        // Particles already emitted stay where they are when the next impact moves the shared
        // copy.
        system->worldSpace = true;
        system->StopAndClear(false);
    }
    // The reference holds only until the next push_back, which may move the elements, so use it at
    // once.
    return copies.back();
}

} // namespace battle
