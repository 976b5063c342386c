#pragma once

#include "battle/turrets/composable/WeaponModules.h"
#include "battle/turrets/composable/targets/HurtboxTargetScanner.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// Burns everything in a cone before the nozzle. The provider's targets decide only whether it fires.
class ConeIgniteEffect : public BaseAttackEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;
    void Tick(const WeaponContext& context, const TargetSet& targets) override;
    void Stop(const WeaponContext& context) override;

private:
    void CollectCone(const WeaponContext& context);

    std::vector<Ref<Transform>> coneOrigins, firePoints;
    LayerMask targetLayer;
    TargetType targetType = TargetType::Ground;
    /// The full opening.
    float coneAngle = 90;
    OptionalRef<ParticleSystem> flameVfx;
    FIELDS(coneOrigins, firePoints, targetLayer, targetType, coneAngle, flameVfx)

    std::vector<Ref<Hurtbox>> coneTargets;
};

} // namespace battle
