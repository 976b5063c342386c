#pragma once

#include "battle/turrets/composable/targets/ScanningTargetProvider.h"

namespace battle {

/// Ranks enemies by their piece of road, counted from the hall, and then by their distance to the tower.
class RoadOrderTargetProvider : public ScanningTargetProvider {
public:
    TargetSet GetTargets(const WeaponContext& context) override;
    void ClearTarget() override { currentTarget = {}; }

protected:
    enum class Prefer { Nearest, Farthest };
    explicit RoadOrderTargetProvider(Prefer prefer) : prefer(prefer) {}

private:
    Ref<IKillable> Choose(const WeaponContext& context);

    /// Off, it chooses anew in every frame.
    bool retainUntilInvalid = true;
    FIELDS(retainUntilInvalid)

    Prefer prefer;
    ActiveRef<IKillable> currentTarget;
};

class ClosestToMainHallTargetProvider : public RoadOrderTargetProvider {
public:
    ClosestToMainHallTargetProvider() : RoadOrderTargetProvider(Prefer::Nearest) {}
};

/// Despite its name it too goes by the road first.
class ClosestTargetProvider : public ClosestToMainHallTargetProvider {};

/// Spare: the enemy farthest from the hall.
class FarthestToMainHallTargetProvider : public RoadOrderTargetProvider {
public:
    FarthestToMainHallTargetProvider() : RoadOrderTargetProvider(Prefer::Farthest) {}
};

} // namespace battle
