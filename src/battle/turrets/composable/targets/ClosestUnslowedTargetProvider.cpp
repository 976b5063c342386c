/*
 * Holds on to one enemy until it dies, leaves the range or gets slowed, then chooses again from a
 * fresh scan. The choice and the check on the held target share IsUnslowed, so both agree on who
 * counts as slowed. While there are just slowed units about, the choice is made anew at each call.
 */
#include "battle/turrets/composable/targets/ClosestUnslowedTargetProvider.h"

#include "battle/enemies/movement/BaseMover.h"

namespace battle {

REGISTER_COMPONENT(ClosestUnslowedTargetProvider)

TargetSet ClosestUnslowedTargetProvider::GetTargets(const WeaponContext& context) {
    if (!IsStillInRange(context, currentTarget.Lock()) || !IsUnslowed(*currentTarget)) currentTarget = Choose(context);
    return TargetSet::Single(currentTarget.Lock());
}

Ref<IKillable> ClosestUnslowedTargetProvider::Choose(const WeaponContext& context) {
    TargetCandidate unslowed, slowed;
    for (const Ref<Hurtbox>& hurtbox : Scan(context)) {
        const TargetCandidate candidate(context, hurtbox);
        if (IsUnslowed(*candidate.unit)) {
            if (candidate.ComesBefore(unslowed)) unslowed = candidate;
        } else if (candidate.unit->GetActiveMover() && candidate.ComesBefore(slowed)) {
            slowed = candidate;
        }
    }
    return unslowed.unit ? unslowed.unit : slowed.unit;
}

bool ClosestUnslowedTargetProvider::IsUnslowed(const IKillable& unit) const {
    const Ref<BaseMover> mover = unit.GetActiveMover();
    return mover ? mover->MovingType() != MovingType::Slowed : allowTargetsWithoutMover;
}

} // namespace battle
