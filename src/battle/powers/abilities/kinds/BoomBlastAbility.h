#pragma once

#include "battle/powers/abilities/AreaAbility.h"

namespace battle {

/// One blast that hurts the ground units in an area and sets them on fire. The burn outlasts the ability.
class BoomBlastAbility : public AreaAbility {
private:
    EClipType GetSfxType() const override { return EClipType::BoomBlast; }
    void AbilityAction() override;
    Task<> Burn(std::vector<ActiveRef<IKillable>> targets, float seconds);
};

} // namespace battle
