#pragma once

#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

namespace battle {

/// Spare: the mortar fights with `MortarWeapon`. Lobs a mortar shell.
class MortarProjectileEffect : public LaunchingEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;

private:
    std::vector<Ref<Transform>> firePoints, recoilParts;
    float damageRadius = 0.5f;
    FIELDS(firePoints, recoilParts, damageRadius)
};

} // namespace battle
