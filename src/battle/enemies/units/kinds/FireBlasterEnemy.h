#pragma once

#include "battle/enemies/units/BaseEnemy.h"

namespace battle {

/// Shows a jet of fire while it attacks. The damage is an ordinary blow.
class FireBlasterEnemy : public BaseEnemy {
public:
    void Init(const EnemyData& data) override;
    void AttackActionStart() override { FaceAttackTarget(true); }
    void AttackAction() override;
    void AttackActionFinished() override { ShowJet(false); }

private:
    void OnSkinApplied(Ref<SceneObject> skin, Ref<engine::Animator> skinAnimator) override;
    void ShowJet(bool isOn);

    Ref<ParticleSystem> fireParticleSystem;
    OptionalRef<SceneObject> fireParticleFallbackAnchor;
    std::string fireParticleAnchorName = "FireParticleAnchor";
    FIELDS(fireParticleSystem, fireParticleFallbackAnchor, fireParticleAnchorName)
};

} // namespace battle
