/*
 * Carries a shot from loading to landing: Load sets the target, Action fires, and each fixed step
 * then calls Fly until Land clears both flags.
 */
#include "battle/damage/shots/HomingShot.h"

namespace battle {

REGISTER_COMPONENT(HomingShot)

void HomingShot::OnFixedStep() {
    if (isActive && isFired) Fly();
}

void HomingShot::Load(Vec3 start, Ref<Transform> newTarget) {
    GetTransform()->SetPosition(start);
    target = ShotTarget(newTarget);
    isFired = false;
    isActive = true;
}

void HomingShot::Land() {
    target = {};
    isFired = false;
    isActive = false;
}

void HomingShot::Finish() {
    // Must come before Land, which clears the flag; a second Finish therefore shows no second
    // impact.
    if (isActive) PlayImpact();
    Land();
    ReturnToPool();
}

void HomingShot::StepToward(Vec3 point) {
    const Vec3 position = GetTransform()->Position();
    GetTransform()->SetPosition(position + Normalized(point - position) * MoveStep());
    // Uses the offset from before the move, so overshooting the point does not turn the shot
    // round.
    Face(point - position);
}

void HomingShot::HitTarget(CalculateDamage::Roll damage, ClassType sourceClass, const DamageSourceInfo& source) const {
    if (!target.IsAvailable()) return;
    target.Killable()->TakeDamage({damage.damage, sourceClass, damage.isCrit, target.Position(), source});
}

} // namespace battle
