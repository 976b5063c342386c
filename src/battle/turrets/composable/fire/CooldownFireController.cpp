#include "battle/turrets/composable/fire/CooldownFireController.h"

namespace battle {

REGISTER_COMPONENT(CooldownFireController)
REGISTER_COMPONENT(ContinuousTickFireController)
REGISTER_COMPONENT(PathAvailableFireController)

void CooldownFireController::MarkFired(const WeaponContext& context) {
    lastFireTime += context.AttackRate;
    if (context.AttackRate <= 0 || Time::Now() - lastFireTime > context.AttackRate) lastFireTime = Time::Now();
}

} // namespace battle
