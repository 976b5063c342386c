#pragma once

#include "battle/turrets/composable/WeaponModules.h"
#include "battle/turrets/composable/targets/HurtboxTargetScanner.h"

namespace battle {

/// A hurtbox as a contender for a tower's attention.
struct TargetCandidate {
    TargetCandidate() = default;
    TargetCandidate(const WeaponContext& context, Ref<Hurtbox> hurtbox);

    /// Nearer than the other, or about as near and older. Anything comes before an empty candidate.
    bool ComesBefore(const TargetCandidate& other) const;
    /// As that, but age decides only for one that is not the farther.
    bool IsNearerThan(const TargetCandidate& other) const;
    bool IsFartherThan(const TargetCandidate& other) const;

    Ref<IKillable> unit;
    float distance = 0;
    int id = 0;
};

/// The base of the rules that choose among the hurtboxes around the tower.
class ScanningTargetProvider : public BaseTargetProvider {
protected:
    /// Between the weapon's minimum and maximum range; the list is reused.
    const std::vector<Ref<Hurtbox>>& Scan(const WeaponContext& context);
    /// Whether a target that was chosen earlier may be kept.
    static bool IsStillInRange(const WeaponContext& context, Ref<IKillable> target);

private:
    LayerMask targetLayer;
    TargetType targetType = TargetType::Ground_Air;
    FIELDS(targetLayer, targetType)

    std::vector<Ref<Hurtbox>> candidates;
};

} // namespace battle
