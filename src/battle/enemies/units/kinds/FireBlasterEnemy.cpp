/*
 * Keeps a particle jet in step with the attack: off at Init, on while an awake unit attacks, off
 * again when the attack ends.
 */
#include "battle/enemies/units/kinds/FireBlasterEnemy.h"

#include "engine/particles/ParticleSystem.h"

namespace battle {

REGISTER_COMPONENT(FireBlasterEnemy)

void FireBlasterEnemy::Init(const EnemyData& data) {
    ShowJet(false);
    BaseEnemy::Init(data);
}

void FireBlasterEnemy::AttackAction() {
    FaceAttackTarget(false);
    ShowJet(!IsAsleep());
}

void FireBlasterEnemy::ShowJet(bool isOn) {
    if (!isOn) fireParticleSystem->StopAndClear();
    fireParticleSystem->SetActive(isOn);
    // Repeated attack actions leave a jet that is already emitting alone instead of restarting it.
    if (isOn && !fireParticleSystem->IsEmitting()) fireParticleSystem->Play();
}

void FireBlasterEnemy::OnSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> /*skinAnimator*/) {
    // The named anchor wins, then the assigned fallback, then the skin itself.
    Ref<SceneObject> anchor = skin->FindDescendant(fireParticleAnchorName);
    if (!anchor) anchor = fireParticleFallbackAnchor;
    fireParticleSystem->Owner()->SetParent(anchor ? anchor : skin, false);
}

} // namespace battle
