/*
 * Keeps a running best over one scan and holds no target between calls, so the choice can change
 * whenever a stronger unit comes into range.
 */
#include "battle/turrets/composable/targets/HighestMaxHpTargetProvider.h"

namespace battle {

REGISTER_COMPONENT(HighestMaxHpTargetProvider)

TargetSet HighestMaxHpTargetProvider::GetTargets(const WeaponContext& context) {
    TargetCandidate best;
    float bestHealth = 0;
    for (const Ref<Hurtbox>& hurtbox : Scan(context)) {
        const TargetCandidate candidate(context, hurtbox);
        const float health = hurtbox->MaxHealth();
        const bool wins = Approximately(health, bestHealth) ? candidate.IsNearerThan(best) : health > bestHealth;
        // An empty best takes any candidate, even one with zero health, before the comparison
        // counts.
        if (best.unit && !wins) continue;
        best = candidate;
        bestHealth = health;
    }
    return TargetSet::Single(best.unit);
}

} // namespace battle
