#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

/// Hits the target at once, with a rattle and a turn of the barrels.
class VulcanDirectDamageEffect : public BaseAttackEffect {
public:
    void Execute(const WeaponContext& context, const TargetSet& targets) override;
    void Tick(const WeaponContext& context, const TargetSet& targets) override;
    void Stop(const WeaponContext& context) override;

private:
    static constexpr float BarrelRotationAngle = 360;
    static constexpr float BarrelRotationDuration = 0.25f;

    void Recoil(const WeaponContext& context) const;

    std::vector<Ref<Transform>> firePoints, recoilParts;
    /// They spin about their own y axis.
    std::vector<Ref<Transform>> rotatingBarrels;
    OptionalRef<SceneObject> firingParticle;
    FIELDS(firePoints, recoilParts, rotatingBarrels, firingParticle)
};

} // namespace battle
