#pragma once

#include "battle/turrets/composable/targets/ScanningTargetProvider.h"

namespace battle {

/// The nearest boss; without one the second-nearest enemy, or the only one. The minimum range is exclusive.
class BossPriorityTargetProvider : public ScanningTargetProvider {
public:
    TargetSet GetTargets(const WeaponContext& context) override;
    bool IsTargetValid(const WeaponContext& context, Ref<IKillable> target) const override;
};

} // namespace battle
