#pragma once

#include "battle/turrets/composable/effects/launching/LaunchingEffect.h"

namespace battle {

class ProjectilePathTargetProvider;

/// Spare: the boomerang tower fights with `BoomerangWeapon`. Throws a boomerang down the road that the tower faces. The
/// boomerang rolls its own critical hits.
class BoomerangPathProjectileEffect : public LaunchingEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;

private:
    Ref<ProjectilePathTargetProvider> pathProvider;
    OptionalRef<Transform> firePoint;
    float projectileSpeed = 1;
    float hitRadius = 0.5f;
    std::vector<Ref<Transform>> headParts;
    Vec3 headPunchScale{0.3f};
    float headPunchDuration = 0.5f;
    FIELDS(pathProvider, firePoint, projectileSpeed, hitRadius, headParts, headPunchScale, headPunchDuration)
};

} // namespace battle
