#pragma once

#include "battle/turrets/composable/WeaponModules.h"

namespace battle {

class FireWorkProjectile;

struct FireworksProjectileGroup {
    std::vector<Ref<FireWorkProjectile>> projectiles;
    FIELDS(projectiles)
};

/// Spare: the fireworks fight with `FireWorkWeapon`. Hurts everything in range, while rockets go up for show.
class FireworksAreaEffect : public BaseAttackEffect {
public:
    void Bind(const WeaponContext& context) override;
    void Execute(const WeaponContext& context, const TargetSet& targets) override;

private:
    OptionalRef<Transform> visualTarget;
    std::vector<FireworksProjectileGroup> projectileGroups;
    FIELDS(visualTarget, projectileGroups)
};

} // namespace battle
