#pragma once

#include "battle/powers/abilities/AreaAbility.h"

namespace battle {

/// Raises the damage of the towers in an area by `Damage` percent for its duration.
class CombatChargeAbility : public AreaAbility {
private:
    EClipType GetSfxType() const override { return EClipType::CombatCharge; }
    void AbilityAction() override;
    Task<> ShowMarks(std::vector<Ref<SceneObject>> towers);

    LayerMask actionLayer;
    FIELDS(actionLayer)
};

} // namespace battle
