#pragma once

#include "battle/turrets/composable/targets/SweepingTargetProvider.h"

namespace battle {

/// Spare: made for `BoomerangPathProjectileEffect`. The first flier ahead of a tower that faces down a run of road.
class ProjectilePathTargetProvider : public SweepingTargetProvider {
public:
    struct RoadRun {
        Vec3 direction;
        int tileCount = 0;
    };

    /// Only while it has a target.
    std::optional<RoadRun> TryGetCurrentPath() const;

private:
    void Refresh(const WeaponContext& context, const Transform& origin) override;
    bool IsRefreshUrgent() const override { return false; }

    Vec3 detectionBoxSize{1};
    float detectionDistance = 100;
    FIELDS(detectionBoxSize, detectionDistance)

    int tileCount = 0;
};

} // namespace battle
