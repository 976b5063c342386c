/*
 * Replaces the base logic until the first obstacle is met: idle for runDelay, rush, then a single
 * Push. Raising attacked hands later frames back to BaseBoss::DoLogic, while isPushing holds them
 * off during the ram.
 */
#include "battle/enemies/bosses/BigHornBoss.h"

#include "battle/damage/Hitbox.h"

namespace battle {

REGISTER_COMPONENT(BigHornBoss)

void BigHornBoss::DoLogic() {
    if (isPushing) return;
    if (attacked) {
        BaseBoss::DoLogic();
    } else if (DetectObstacle()) {
        attacked = true;
        StartRoutine(Push());
    } else {
        Rush();
    }
}

void BigHornBoss::Rush() {
    delayTime += Time::Delta();
    if (delayTime <= runDelay) {
        PlayStance(AnimationType::Idle);
        return;
    }
    mover->SetRunningState(true);
    MoveForward();
}

Task<> BigHornBoss::Push() {
    isPushing = true;
    mover->SetRunningState(false);
    PlayAction(AnimationType::Push, pushDuration);
    co_await Seconds(pushDuration);
    const bool wasAreaAttacker = hitbox->IsAreaAttacker();
    hitbox->SetIsAreaAttacker(true);
    TileAttack();
    // The area strike is lent to this one blow, so the earlier setting returns.
    hitbox->SetIsAreaAttacker(wasAreaAttacker);
    isPushing = false;
}

void BigHornBoss::ShowAttack() {
    // The ram's own blow arrives with isPushing still set, and must not start the ordinary attack
    // animation.
    if (attacked && !isPushing) BaseBoss::ShowAttack();
}

} // namespace battle
