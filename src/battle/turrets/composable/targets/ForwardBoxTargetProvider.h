#pragma once

#include "battle/turrets/composable/targets/SweepingTargetProvider.h"

namespace battle {

/// The nearest enemy in a short lane straight ahead.
class ForwardBoxTargetProvider : public SweepingTargetProvider {
public:
    std::optional<Vec3> TryGetShotDirection() const;

private:
    void Refresh(const WeaponContext& context, const Transform& origin) override;

    TargetType targetType = TargetType::Ground;
    Vec3 boxSize{0.8f};
    float detectionDistance = 1.5f;
    float detectionHeight = 0.3f;
    FIELDS(targetType, boxSize, detectionDistance, detectionHeight)
};

} // namespace battle
