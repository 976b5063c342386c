#pragma once

#include "battle/turrets/weapons/traps/BaseAreaWeapon.h"
#include "battle/turrets/weapons/traps/PulseClock.h"

namespace battle {

class FireWorkProjectile;

/// The rockets of one tier.
struct FireworksProjectileView {
    std::vector<Ref<FireWorkProjectile>> projectiles;
    FIELDS(projectiles)
};

/// Hits everything that passes over it at a fixed interval; its rockets are only for show.
class FireWorkWeapon : public BaseWeapon {
public:
    void Initialize(const StatList& stats, ProjectileType projectile) override;
    bool CanPerformAction() const override { return true; }
    void Action() override;
    void OnFrame() override;

private:
    void GatherTargets();

    /// Where the rockets burst.
    Ref<Transform> target;
    std::vector<FireworksProjectileView> projectileViews;
    FIELDS(target, projectileViews)

    PulseClock clock;
    std::vector<Ref<Hurtbox>> _hurtbox;
};

} // namespace battle
