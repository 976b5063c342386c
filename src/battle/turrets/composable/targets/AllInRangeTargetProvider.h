#pragma once

#include "battle/turrets/composable/targets/ScanningTargetProvider.h"

namespace battle {

/// Everything in range, oldest first.
class AllInRangeTargetProvider : public ScanningTargetProvider {
public:
    TargetSet GetTargets(const WeaponContext& context) override;

private:
    std::vector<Ref<IKillable>> targets;
};

class AllInTriggerAreaTargetProvider : public AllInRangeTargetProvider {};

} // namespace battle
