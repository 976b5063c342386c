/*
 * Switches animator states by polling: each frame the base compares the current state with the
 * watched one, and on a match the subclass asks its mover or boss whether to play another. The
 * walk and attack watchers test CanMove for opposite answers, so together they toggle between the
 * two states.
 */
#include "battle/enemies/animation/StateBehaviours.h"

#include "battle/enemies/bosses/BaseBoss.h"
#include "engine/animation/Animator.h"

namespace battle {

REGISTER_COMPONENT(StateBehaviour)
REGISTER_COMPONENT(EnemyWalkBH)
REGISTER_COMPONENT(EnemyAttackBH)
REGISTER_COMPONENT(BossIdleBH)

void StateBehaviour::OnCreated() {
    ownAnimator = GetComponent<Animator>();
}

void StateBehaviour::OnFrame() {
    if (ownAnimator->CurrentState() == state) OnStateUpdate(*ownAnimator);
}

Ref<BaseMover> StateBehaviour::Mover() {
    // Looked up on first use and tried again on later calls until a mover is found.
    if (!mover) mover = GetComponentInParent<BaseMover>();
    return mover;
}

void EnemyWalkBH::OnStateUpdate(Animator& animator) {
    if (Mover() && !Mover()->CanMove()) animator.Play("Attack");
}

void EnemyAttackBH::OnStateUpdate(Animator& animator) {
    if (Mover() && Mover()->CanMove()) animator.Play("Walk");
}

void BossIdleBH::OnStateUpdate(Animator& animator) {
    if (!baseBoss) baseBoss = GetComponentInParent<BaseBoss>();
    if (baseBoss && baseBoss->IsFire()) animator.Play("Attack");
}

} // namespace battle
