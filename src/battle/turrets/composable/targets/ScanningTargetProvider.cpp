/*
 * Supplies what the choosing rules share: a scan with the weapon's range, comparisons between
 * candidates and the test for keeping an old target. A TargetCandidate measures its distance once,
 * when it is built, so a loop compares plain numbers. Equal distances fall back to the lower id,
 * which keeps the choice from flickering between two units side by side.
 */
#include "battle/turrets/composable/targets/ScanningTargetProvider.h"

namespace battle {

REGISTER_COMPONENT(ScanningTargetProvider)

TargetCandidate::TargetCandidate(const WeaponContext& context, Ref<Hurtbox> hurtbox)
    : unit(hurtbox->Killable()), distance(context.DistanceTo(*unit->GetTransform())), id(hurtbox->Owner()->Id()) {}

bool TargetCandidate::ComesBefore(const TargetCandidate& other) const {
    return !other.unit || distance < other.distance || (Approximately(distance, other.distance) && id < other.id);
}

// Unlike ComesBefore it does not look for an empty candidate, whose distance of 0 would beat
// nearly anything. Callers test the unit of their best first.
bool TargetCandidate::IsNearerThan(const TargetCandidate& other) const {
    return distance <= other.distance && (!Approximately(distance, other.distance) || id < other.id);
}

bool TargetCandidate::IsFartherThan(const TargetCandidate& other) const {
    return distance >= other.distance && (!Approximately(distance, other.distance) || id < other.id);
}

const std::vector<Ref<Hurtbox>>& ScanningTargetProvider::Scan(const WeaponContext& context) {
    HurtboxTargetScanner::Collect(context, targetLayer, targetType, candidates, context.MinAttackRange,
                                  context.MaxAttackRange);
    return candidates;
}

bool ScanningTargetProvider::IsStillInRange(const WeaponContext& context, Ref<IKillable> target) {
    // The living test has to come before the transform is read.
    if (!IsLiving(target) || !context.Origin) return false;
    const float distance = context.DistanceTo(*target->GetTransform());
    return context.MinAttackRange <= distance && distance <= context.MaxAttackRange;
}

} // namespace battle
