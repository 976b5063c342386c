/*
 * Switches an enemy's particle effects by looking up their type in a list, and passes over a type
 * that has no effect. The stun effect has its own field and call, so hiding everything takes a
 * separate step for it.
 */
#include "battle/enemies/visuals/EnemyVfxController.h"

#include "engine/particles/ParticleSystem.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(EnemyVfxController)

void EnemyVfxController::Show(EnemyVfxType type) {
    const Ref<ParticleSystem> effect = Find(type);
    if (!effect) return;
    effect->SetActive(true);
    // An effect that is already emitting is left to run, so repeated calls don't restart it.
    if (!effect->IsEmitting()) effect->Play();
}

void EnemyVfxController::Hide(EnemyVfxType type) {
    if (const Ref<ParticleSystem> effect = Find(type)) effect->SetActive(false);
}

bool EnemyVfxController::IsShowing(EnemyVfxType type) const {
    const Ref<ParticleSystem> effect = Find(type);
    return effect && effect->IsActive();
}

void EnemyVfxController::ShowStun(bool isStunned) {
    if (stunEffect) stunEffect->SetActive(isStunned);
}

void EnemyVfxController::HideAllVfx() {
    for (const Entry& entry : vfxs)
        Hide(entry.type);
    ShowStun(false);
}

Ref<ParticleSystem> EnemyVfxController::Find(EnemyVfxType type) const {
    // If a type is listed twice, the first entry counts.
    const auto found = std::ranges::find(vfxs, type, &Entry::type);
    return found == vfxs.end() ? Ref<ParticleSystem>() : found->effect;
}

} // namespace battle
