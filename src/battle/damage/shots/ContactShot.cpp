#include "battle/damage/shots/ContactShot.h"

#include "battle/damage/Hitbox.h"

namespace battle {

REGISTER_COMPONENT(ContactShot)

void ContactShot::Arm(float damage, float radius, const BaseProjectileData& shooter) {
    hitbox->Init(damage, radius, 0, shooter.sourceClass, shooter.damageSource, shooter.source);
    hitbox->SetEnabled(true);
    hitbox->OnHit.Unsubscribe(this);
    hitbox->OnHit.Subscribe(this, &ContactShot::OnEnd);
}

void ContactShot::Fly() {
    if (!target.IsAvailable()) return OnEnd();
    StepToward(AimPoint(target.Position()));
}

// The hitbox deals its damage after this has run, so its numbers must stay.
void ContactShot::OnEnd() {
    hitbox->OnHit.Unsubscribe(this);
    hitbox->SetEnabled(false);
    Finish();
}

} // namespace battle
