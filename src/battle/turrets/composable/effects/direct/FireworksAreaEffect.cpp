/*
 * Strikes all listed targets at the moment of the shot, while the rockets of the current view fly
 * to a shared visual target without any say in the damage.
 */
#include "battle/turrets/composable/effects/direct/FireworksAreaEffect.h"

#include "battle/turrets/composable/effects/EffectParts.h"
#include "battle/turrets/shots/FireWorkProjectile.h"

namespace battle {

REGISTER_COMPONENT(FireworksAreaEffect)

void FireworksAreaEffect::Bind(const WeaponContext&) {
    if (!visualTarget) return;
    for (const FireworksProjectileGroup& group : projectileGroups) {
        for (const Ref<FireWorkProjectile>& rocket : group.projectiles)
            rocket->SetTarget(visualTarget);
    }
}

void FireworksAreaEffect::Execute(const WeaponContext& context, const TargetSet& targets) {
    float side = 1;
    // `std::exchange` hands over the old side and stores its opposite, so the rockets go 1, -1, 1
    // and each volley starts at 1 again.
    for (const Ref<FireWorkProjectile>& rocket : context.AtView(projectileGroups).projectiles)
        rocket->Launch(std::exchange(side, -side));
    for (const Ref<IKillable>& target : targets.All)
        Strike(context, target);
}

} // namespace battle
