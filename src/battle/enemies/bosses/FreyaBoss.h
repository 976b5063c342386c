#pragma once

#include "battle/enemies/bosses/BaseBoss.h"

namespace battle {

/// The rain that Freya calls: for a while its hitbox strikes one spot, twice a second, with half her damage.
class FreyaRainAbility : public Component {
public:
    /// A rain that is falling moves there, and lasts no longer for it.
    void Activate(float bossDamage, Vec3 position);
    bool IsFalling() const { return isActive; }

    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    void Deactivate();

    Ref<Hitbox> hitbox;
    Ref<ParticleSystem> rainEffect;
    float radius = 2;
    float duration = 2;
    FIELDS(hitbox, rainEffect, radius, duration)

    bool isActive = false;
    Vec3 targetPos{0};
};

/// Calls a rain onto her target every few attacks.
class FreyaBoss : public BaseBoss {
public:
    void Init(const BossData& data, int path, const BossLevelData* levelRow) override;

private:
    void ShowAttack() override;

    Ref<FreyaRainAbility> ability;
    int rageCount = 0;
    FIELDS(ability, rageCount)

    int _triggeredRage = 0;
};

} // namespace battle
