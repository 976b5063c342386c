/*
 * Replaces the base's timed target list with a physics query on each beat of the clock. OnFrame
 * does not call DetectObjects or Operate, so Action finds, hits and slows its targets itself.
 */
#include "battle/turrets/weapons/traps/AoeWeapon.h"

#include "battle/damage/Hurtbox.h"
#include "battle/enemies/movement/BaseMover.h"
#include "engine/physics/Physics.h"

namespace battle {

REGISTER_COMPONENT(AoeWeapon)

void AoeWeapon::OnFrame() {
    if (IsOnDuty() && clock.Advance(AttackRate)) Action();
}

void AoeWeapon::Action() {
    bool hitAny = false;
    for (const Ref<Collider>& collider :
         Physics::Overlap(Shape::Sphere(Position(), AttackRange), targetLayer, _hitBuffer)) {
        const Ref<Hurtbox> hurtbox = collider->GetComponent<Hurtbox>();
        if (!hurtbox || !MayTarget(*hurtbox)) continue;
        hitAny = true;
        hurtbox->TakeDamage(RollHit(hurtbox->GetTransform()->Position()));
        if (const Ref<BaseMover> mover = hurtbox->Killable()->GetActiveMover())
            mover->SlowDown(GetSlowEffect(), kSlowSeconds);
    }
    // One stab is shown for the whole pulse, and none when nothing was hit.
    if (hitAny) ShowStab();
}

} // namespace battle
