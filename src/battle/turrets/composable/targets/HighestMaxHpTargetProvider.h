#pragma once

#include "battle/turrets/composable/targets/ScanningTargetProvider.h"

namespace battle {

/// Spare: the enemy with the highest maximum health; of equals, the nearest.
class HighestMaxHpTargetProvider : public ScanningTargetProvider {
public:
    TargetSet GetTargets(const WeaponContext& context) override;
};

} // namespace battle
