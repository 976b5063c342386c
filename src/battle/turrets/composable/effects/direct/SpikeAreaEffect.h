#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

/// Spare: the spikes fight with `SpikeWeapon`. Hurts and slows everything on the spikes.
class SpikeAreaEffect : public BaseAttackEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;

private:
    std::vector<Ref<Transform>> spikeGroups;
    float slowDuration = 2;
    FIELDS(spikeGroups, slowDuration)
};

} // namespace battle
