/*
 * Runs the refresh cycle for rules that sweep a box. GetTargets clears the old result and calls
 * the subclass's Refresh when the interval is over or the subclass calls it urgent; in between it
 * returns the stored target. Refresh is expected to use Flatten and Sweep and to fill in target
 * and shotDirection.
 */
#include "battle/turrets/composable/targets/SweepingTargetProvider.h"

#include "engine/physics/Physics.h"

namespace battle {

namespace {
constexpr float kNoDirectionSqr = 0.001f;
}

REGISTER_COMPONENT(SweepingTargetProvider)

TargetSet SweepingTargetProvider::GetTargets(const WeaponContext& context) {
    if (Time::Now() >= nextRefreshTime || IsRefreshUrgent()) {
        nextRefreshTime = Time::Now() + std::max(0.0f, refreshInterval);
        // This comes before the origin is looked up, so that without an origin no old target
        // remains.
        ClearTarget();
        const Ref<Transform> origin = detectionOrigin ? Ref<Transform>(detectionOrigin) : context.Origin;
        if (origin) Refresh(context, *origin);
    }
    return TargetSet::Single(target.Lock());
}

void SweepingTargetProvider::ClearTarget() {
    target = {};
    shotDirection = Vec3(0);
}

const std::vector<SweepingTargetProvider::Sighting>&
SweepingTargetProvider::Sweep(const Shape& box, Vec3 direction, float distance, TargetType kinds, size_t maxHits) {
    sightings.clear();
    const std::vector<RaycastHit> hits = Physics::SweepAll(box, direction, distance, targetLayer);
    // The limit counts raw hits before the filter: with 8, a ninth collider is ignored even if
    // some of the first eight cannot be targeted.
    for (const RaycastHit& hit : std::span(hits).first(std::min(hits.size(), maxHits))) {
        const Ref<Hurtbox> hurtbox = hit.collider->GetComponentInParent<Hurtbox>();
        if (HurtboxTargetScanner::CanTarget(hurtbox, targetLayer, kinds)) sightings.push_back({hurtbox, hit.distance});
    }
    return sightings;
}

std::optional<Vec3> SweepingTargetProvider::Flatten(Vec3 direction) {
    const Vec3 flat = WithY(direction, 0);
    // The limit is a squared length: (0.02, 1, 0) leaves 0.0004 and yields nothing.
    if (SqrLength(flat) < kNoDirectionSqr) return std::nullopt;
    return Normalized(flat);
}

} // namespace battle
