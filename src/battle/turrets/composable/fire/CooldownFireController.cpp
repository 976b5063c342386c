#include "battle/turrets/composable/fire/CooldownFireController.h"

#include "battle/damage/shots/Cadence.h"

namespace battle {

REGISTER_COMPONENT(CooldownFireController)
REGISTER_COMPONENT(ContinuousTickFireController)
REGISTER_COMPONENT(PathAvailableFireController)

void CooldownFireController::MarkFired(const WeaponContext& context) {
    lastFireTime = BookShot(lastFireTime, context.AttackRate);
}

} // namespace battle
