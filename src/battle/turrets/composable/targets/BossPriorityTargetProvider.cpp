/*
 * Picks one unit in a single pass over the scanned hurtboxes. The nearest boss is kept apart from
 * the two nearest others, which matter when no boss turns up. IsTargetValid is stricter than the
 * scan and drops a unit at exactly the minimum range.
 */
#include "battle/turrets/composable/targets/BossPriorityTargetProvider.h"

namespace battle {

REGISTER_COMPONENT(BossPriorityTargetProvider)

TargetSet BossPriorityTargetProvider::GetTargets(const WeaponContext& context) {
    TargetCandidate boss, best, secondBest;
    for (const Ref<Hurtbox>& hurtbox : Scan(context)) {
        if (!IsTargetValid(context, hurtbox->Killable())) continue;
        const TargetCandidate candidate(context, hurtbox);
        if (candidate.unit->IsBoss()) {
            if (candidate.ComesBefore(boss)) boss = candidate;
        } else if (candidate.ComesBefore(best)) {
            // The beaten best is still nearer than the old runner-up, so it moves down a place:
            // distances 5, 3, 4 end with 3 and 4.
            secondBest = std::exchange(best, candidate);
        } else if (candidate.ComesBefore(secondBest)) {
            secondBest = candidate;
        }
    }
    if (boss.unit) return TargetSet::Single(boss.unit);
    return TargetSet::Single(secondBest.unit ? secondBest.unit : best.unit);
}

bool BossPriorityTargetProvider::IsTargetValid(const WeaponContext& context, Ref<IKillable> target) const {
    if (!context.Origin || !IsLiving(target)) return false;
    const float distance = context.DistanceTo(*target->GetTransform());
    return distance > context.MinAttackRange && (context.MaxAttackRange < 0 || distance <= context.MaxAttackRange);
}

} // namespace battle
