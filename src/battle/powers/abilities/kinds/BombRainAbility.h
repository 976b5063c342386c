#pragma once

#include "battle/powers/abilities/HitboxAbility.h"

namespace battle {

/// Bombs fall on an area; each strike deals twice the damage stat.
class BombRainAbility : public HitboxAbility {
private:
    EClipType GetSfxType() const override { return EClipType::RainBomb; }
    float StrikeDamage() const override { return 2 * Damage(); }
};

} // namespace battle
