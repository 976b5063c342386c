#pragma once

#include "battle/powers/abilities/HitboxAbility.h"

namespace battle {

/// Rocks break out of the ground, and stun whatever they strike for the whole duration.
class EarthAttackAbility : public HitboxAbility {
public:
    void OnCreated() override;

private:
    EClipType GetSfxType() const override { return EClipType::EarthAttack; }
    void StunTargets();
};

} // namespace battle
