#include "battle/turrets/composable/fire/CooldownFireController.h"

#include "battle/turrets/weapons/WeaponRules.h"

namespace battle {

REGISTER_COMPONENT(CooldownFireController)
REGISTER_COMPONENT(ContinuousTickFireController)
REGISTER_COMPONENT(PathAvailableFireController)

void CooldownFireController::MarkFired(const WeaponContext& context) {
    lastFireTime = BookShot(lastFireTime, context.AttackRate);
}

} // namespace battle
