#include "battle/turrets/composable/fire/FuseFireController.h"

namespace battle {

REGISTER_COMPONENT(FuseFireController)

bool FuseFireController::CanFire(const WeaponContext& context) {
    if (IsPrimed()) return IsTimeUp();
    if (state == FuseState::Idle || IsTimeUp()) Enter(FuseState::Primed, context.Cooldown);
    return false;
}

void FuseFireController::OnNoTargets(const WeaponContext& context) {
    if (!IsTimeUp()) return;
    if (IsPrimed()) return EnterCooldown(context);
    state = FuseState::Idle;
}

void FuseFireController::Enter(FuseState next, float seconds) {
    state = next;
    stateEndsAt = Time::Now() + std::max(0.0f, seconds);
}

} // namespace battle
