#pragma once

#include "battle/turrets/composable/targets/ScanningTargetProvider.h"

namespace battle {

/// The nearest enemy that is not slowed yet, or else the nearest slowed one.
class ClosestUnslowedTargetProvider : public ScanningTargetProvider {
public:
    TargetSet GetTargets(const WeaponContext& context) override;
    void ClearTarget() override { currentTarget = {}; }

private:
    Ref<IKillable> Choose(const WeaponContext& context);
    bool IsUnslowed(const IKillable& unit) const;

    bool allowTargetsWithoutMover = false;
    FIELDS(allowTargetsWithoutMover)

    ActiveRef<IKillable> currentTarget;
};

} // namespace battle
