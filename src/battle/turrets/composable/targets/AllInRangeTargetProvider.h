#pragma once

#include "battle/turrets/composable/targets/ScanningTargetProvider.h"

namespace battle {

/// Spare: everything in range, oldest first.
class AllInRangeTargetProvider : public ScanningTargetProvider {
public:
    TargetSet GetTargets(const WeaponContext& context) override;

private:
    std::vector<Ref<IKillable>> targets;
};

/// Spare: the same under another name.
class AllInTriggerAreaTargetProvider : public AllInRangeTargetProvider {};

} // namespace battle
