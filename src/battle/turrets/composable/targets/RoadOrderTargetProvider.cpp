/*
 * Chooses by road index first and distance second, in the direction that the subclass passes to
 * the constructor. With retainUntilInvalid on, the choice stands until the target dies or leaves
 * the range, even if a better one appears.
 */
#include "battle/turrets/composable/targets/RoadOrderTargetProvider.h"

#include "battle/roads/PathManager.h"

namespace battle {

REGISTER_COMPONENT(RoadOrderTargetProvider)
REGISTER_COMPONENT(ClosestToMainHallTargetProvider)
REGISTER_COMPONENT(ClosestTargetProvider)
REGISTER_COMPONENT(FarthestToMainHallTargetProvider)

TargetSet RoadOrderTargetProvider::GetTargets(const WeaponContext& context) {
    if (!retainUntilInvalid || !IsStillInRange(context, currentTarget.Lock())) currentTarget = Choose(context);
    return TargetSet::Single(currentTarget.Lock());
}

Ref<IKillable> RoadOrderTargetProvider::Choose(const WeaponContext& context) {
    const bool nearest = prefer == Prefer::Nearest;
    TargetCandidate best;
    int bestRank = 0;
    for (const Ref<Hurtbox>& hurtbox : Scan(context)) {
        const TargetCandidate candidate(context, hurtbox);
        const Ref<PathManager> paths = PathManager::Instance();
        // Without a path manager all share index 0, and the distance to the tower decides.
        const int roadIndex = paths ? paths->GetNearestRoadIndex(hurtbox->GetTransform()->Position()) : 0;
        // The sign makes the lower rank win both ways: for Farthest, indices 3 and 7 become -3 and
        // -7, and 7 wins.
        const int rank = nearest ? roadIndex : -roadIndex;
        const bool winsTie = nearest ? candidate.IsNearerThan(best) : candidate.IsFartherThan(best);
        if (best.unit && (rank == bestRank ? !winsTie : rank > bestRank)) continue;
        best = candidate;
        bestRank = rank;
    }
    return best.unit;
}

} // namespace battle
