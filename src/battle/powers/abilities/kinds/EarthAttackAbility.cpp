#include "battle/powers/abilities/kinds/EarthAttackAbility.h"

#include "battle/damage/Hitbox.h"
#include "battle/enemies/movement/BaseMover.h"

namespace battle {

REGISTER_COMPONENT(EarthAttackAbility)

void EarthAttackAbility::OnCreated() {
    HitboxAbility::OnCreated();
    hitbox->OnHit.Subscribe(this, &EarthAttackAbility::StunTargets);
}

void EarthAttackAbility::StunTargets() {
    for (const Ref<IKillable>& target : hitbox->GetNearTargets()) {
        if (const Ref<BaseMover> mover = target->GetActiveMover()) mover->Stun(Duration());
    }
}

} // namespace battle
